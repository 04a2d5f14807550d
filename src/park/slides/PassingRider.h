#pragma once
#include "core/pool/PFXParams.h"
#include "engine/content/Templates.h"
#include "engine/scene/Component.h"

class BezierPath;
class Clock;
class MPool;
class StationInfo;

// A bather who slides while a lane waits for a helper or for guests, only to be seen: nobody pays, nobody is served.
// Whoever is served meanwhile still has to climb the stairs, and finds the lane free.
class PassingRider : public Component {
public:
    Ref<StationInfo> _station;
    Ref<BezierPath> _ride;
    TemplateOf<Object> _bather; // made for the first ride
    PFXParams _splash;
    float _seconds = 2.6f; // on the way down
    float _pause = 3;      // seconds between two rides, at least

    void Start() override;

private:
    bool IsLaneFree() const;
    Task<> Slide();

    friend Container;
    struct Needs {
        const Clock& clock;
        MPool& mPool;
        Templates& templates;
    };
    Given<Needs> _needs;
    double _lastServed = 0; // game time
    Subscriptions _served;
};
BOOST_DESCRIBE_STRUCT(PassingRider, (), (_station, _ride, _bather, _splash, _seconds, _pause))
