#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

class Clock;
class Fingers;
class MInterstitials;
class MRemoteConfig;

// Asks for an ad when the player only watches, in his park or on Wharf Street.
class NoActionsInterstitials : public Component {
public:
    void Wake() override;
    void Update() override;
    void SwitchIsStopped(bool isStopped); // while a lesson wants him to watch

private:
    friend Container;
    struct Needs {
        MInterstitials& mInterstitials;
        const MRemoteConfig& mRemoteConfig;
        const Fingers& fingers;
        const Clock& clock;
    };
    Given<Needs> _needs;
    float _noActionTime = 0, _noActionRequiredTime = 0; // seconds
    bool _isStopped = false;
};
BOOST_DESCRIBE_STRUCT(NoActionsInterstitials, (), ())
