#pragma once
#include <limits>
#include <vector>

#include "core/pool/PFXParams.h"
#include "engine/content/Templates.h"
#include "engine/motion/ShownMotion.h"
#include "engine/scene/Component.h"

class BezierPath;
class Clock;
class Figure;
class MPool;
class Random;
class StationInfo;

// A bather who slides while a lane waits for a helper or for guests, or for one who still climbs the stairs. It is
// only there to be seen: nobody pays, nobody is served, and every guest finds the lane free. Whoever was seen on the
// way down bobs up from the splash, cheers and dives. Each ride begins at a time of its own, so that nothing has to be
// done while nobody looks.
class PassingRider : public Component, public ShownMotion {
public:
    Ref<StationInfo> _station;
    Ref<BezierPath> _ride;
    TemplateOf<Object> _bather;             // made for the first ride
    std::vector<TemplateOf<Figure>> _looks; // somebody else at each ride
    PFXParams _splash;
    Object* _landing = nullptr; // where they come up again
    PFXParams _ripples;         // round them
    float _rideTime = 2.6f;     // seconds on the way down
    float _bathTime = 2;        // seconds in the water
    float _pause = 2.2f;        // seconds between two rides, with the bath

    void Start() override;
    void Show(double time) override;

private:
    bool IsLaneFree(double began) const; // for the ride that began then
    TemplateOf<Figure> LookAt(double began) const;
    void SlideTo(double time); // seconds after the ride began
    void SetOff(double began);
    void Land(double ago); // seconds
    double Round() const { return static_cast<double>(_rideTime + _pause); }

    friend Container;
    struct Needs {
        const Clock& clock;
        MPool& mPool;
        Random& random;
        Templates& templates;
    };
    Given<Needs> _needs;
    Object* _rider = nullptr;
    bool _hasLanded = false;
    double _firstRide = 0;                                    // of all, in game time
    double _lastRide = std::numeric_limits<double>::lowest(); // that was seen, in game time
    std::vector<double> _servedAt;                            // of guests on their way, in game time
    Subscriptions _served;
};
BOOST_DESCRIBE_STRUCT(PassingRider, (),
                      (_station, _ride, _bather, _looks, _splash, _landing, _ripples, _rideTime, _bathTime, _pause))
