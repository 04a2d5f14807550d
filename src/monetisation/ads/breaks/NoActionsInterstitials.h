#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

class Clock;
class Fingers;
class MInterstitials;
class MRemoteConfig;
class MUI;

// Asks for an ad when the player only watches his park. On Wharf Street it is the lessons that he watches.
class NoActionsInterstitials : public Component {
public:
    void Wake() override;
    void Update() override;

private:
    friend Container;
    struct Needs {
        MInterstitials& mInterstitials;
        const MRemoteConfig& mRemoteConfig;
        const Fingers& fingers;
        const MUI& mUI;
        const Clock& clock;
    };
    Given<Needs> _needs;
    float _noActionTime = 0, _noActionRequiredTime = 0; // seconds
};
BOOST_DESCRIBE_STRUCT(NoActionsInterstitials, (), ())
