#pragma once
#include <vector>

#include "core/pool/PFXParams.h"
#include "engine/content/Templates.h"
#include "engine/scene/Component.h"

class BezierPath;
class Clock;
class MPool;
class StationInfo;

// A bather who slides while a lane waits for a helper or for guests, or for one who still climbs the stairs. It is only
// there to be seen: nobody pays, nobody is served, and every guest finds the lane free.
class PassingRider : public Component {
public:
    Ref<StationInfo> _station;
    Ref<BezierPath> _ride;
    TemplateOf<Object> _bather; // made for the first ride
    PFXParams _splash;
    float _seconds = 2.6f; // on the way down
    float _pause = 1.4f;   // seconds between two rides, at least

    void Start() override;

private:
    bool IsLaneFree();
    Task<> Slide();

    friend Container;
    struct Needs {
        const Clock& clock;
        MPool& mPool;
        Templates& templates;
    };
    Given<Needs> _needs;
    std::vector<double> _guests; // when those on their way were served, in game time
    Subscriptions _served;
};
BOOST_DESCRIBE_STRUCT(PassingRider, (), (_station, _ride, _bather, _splash, _seconds, _pause))
