#pragma once
#include "core/systems/BaseSystem.h"
#include "park/stations/BuildingInfo.h"
#include "park/visitors/VisitorInfo.h"

class MAudio;
class MGame;

// The whole park celebrates when its last building reaches the top.
class SLastStarFeast : public BaseSystem<BuildingInfo, VisitorInfo> {
public:
    int _rounds = 6;              // of confetti over all buildings
    double _secondsBetween = 0.3; // from one building to the next

private:
    Task<> OnSystemEnable() override;
    Task<> Celebrate();
    void Cheer() const;

    friend Container;
    struct Needs {
        MGame& mGame;
        MAudio& mAudio;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(SLastStarFeast, (), (_rounds, _secondsBetween))
