#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "core/systems/BaseSystem.h"

class ParticleSystem;
class SlideStationInfo;
class Tweens;

// A slide whose rides go through a cannon.
class CannonStationInfo : public BaseInfo<CannonStationInfo> {
public:
    Ref<SlideStationInfo> _slideStationInfo;
    // Seconds after the visitor was served.
    float _startFlightDelay = 0.2f, _endFlightDelay = 1.2f;
    float _insideDelay = 0.2f;              // in the barrel, where nobody sees them; not before the flight: never
    std::vector<Ref<ParticleSystem>> Blast; // fire and smoke as the flight starts
};
BOOST_DESCRIBE_STRUCT(CannonStationInfo, (),
                      (_slideStationInfo, _startFlightDelay, _endFlightDelay, _insideDelay, Blast))

// Has visitors fly like heroes, and come down like cannonballs.
class SCannonStation : public BaseSystem<CannonStationInfo> {
    void OnInfoRegistered(CannonStationInfo& cannon) override;

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
