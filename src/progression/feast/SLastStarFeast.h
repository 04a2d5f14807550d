#pragma once
#include "core/systems/BaseSystem.h"
#include "park/employees/EmployeeInfo.h"
#include "park/stations/BuildingInfo.h"
#include "park/visitors/VisitorInfo.h"

class DialogueBubbleController;
class MAudio;
class MGame;
class QuietMoment;
class RoadToNextPark;
class Texts;

// The whole park celebrates when its last building reaches the top.
class SLastStarFeast : public BaseSystem<BuildingInfo, VisitorInfo, PlayerInfo> {
public:
    int _rounds = 6;              // of confetti over all buildings
    double _secondsBetween = 0.3; // from one building to the next

private:
    Task<> OnSystemEnable() override;
    Task<> Celebrate();
    Task<> Speak();
    void Cheer() const;

    friend Container;
    struct Needs {
        MGame& mGame;
        MAudio& mAudio;
        const QuietMoment& quietMoment;
        DialogueBubbleController& dialogueBubbleController;
        const RoadToNextPark& roadToNextPark;
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(SLastStarFeast, (), (_rounds, _secondsBetween))
