#pragma once
#include "tutorials/steps/TutorialStepsLogger.h"

class IdleRunningConfig;

// The steps into Wharf Street. It lives with the park, as some are taken there; the lessons of both scenes tell it.
class MetaTutorialStepsLogger : public TutorialStepsLogger {
public:
    using Super = TutorialStepsLogger;
    void Construct(const IdleRunningConfig& running);
    static constexpr auto Inject = &MetaTutorialStepsLogger::Construct;

    void Reached(TutorialKey key) { Log(key); }
    void ReachedDash(int index) { Log(TutorialKey::DashClicked, index); } // of the first run, from 0
};
BOOST_DESCRIBE_STRUCT(MetaTutorialStepsLogger, (), ())
