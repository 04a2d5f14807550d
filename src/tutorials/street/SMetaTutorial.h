#pragma once
#include "tutorials/TutorialSystem.h"

// The tutorials of Wharf Street. They lead by words, arrows and locks: nothing has to be darkened there.
class SMetaTutorial : public TutorialSystem {
public:
    using Super = TutorialSystem;
    void Construct();
    static constexpr auto Inject = &SMetaTutorial::Construct;

    bool CanOpenFader() const override { return true; }
    void LockInteractive() override {}
    void UnlockInteractive() override {}
};
BOOST_DESCRIBE_STRUCT(SMetaTutorial, (TutorialSystem), ())
