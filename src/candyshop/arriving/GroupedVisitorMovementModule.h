#pragma once
#include <vector>

#include "candyshop/arriving/EventReceptionVisitorMovementModule.h"
#include "engine/motion/Tween.h"

class MSpeed;
struct LevelStats;

// A boat brings as many as it has seats, waits for them and takes them away. Who comes meanwhile takes the next one.
class GroupedVisitorMovementModule : public EventReceptionVisitorMovementModule {
public:
    using Super = EventReceptionVisitorMovementModule;
    Ref<Object> _object;                                                 // the boat
    Ref<Object> _objectSpawnPoint, _objectCentralPoint, _objectEndPoint; // its way
    float _objectMoveTime = 4;                                           // seconds of each half of it
    std::vector<Ref<Object>> _visitorSpawnPoints;                        // seats
    std::vector<Ref<Object>> _visitorOnBoarPoints;                       // where they go on board again

    void AddVisitorMoveIn(VisitorInfo& visitor, Object& place) override;
    void AddVisitorMoveOut(VisitorInfo& visitor, int place) override;
    int Priority() const override { return _cycleLaunched ? -1 : _priority; }

private:
    struct Coming {
        VisitorInfo* visitor;
        Object* place;
    };
    struct Leaving {
        VisitorInfo* visitor;
        int place;
    };
    void LaunchCycle();
    void ActivateVisitors();
    Task<> GoOnBoard(VisitorInfo* visitor, int place);
    void TryToMoveThingOut();
    void EndCycle();
    Tween Sail(const Object& to) const;

    friend Container;
    struct Needs {
        const LevelStats& levelStats;
        const MSpeed& mSpeed;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    std::vector<Coming> _cachedInVisitors, _cachedNextCycleVisitors;
    std::vector<Leaving> _cachedOutVisitors;
    std::vector<VisitorInfo*> _movedBackVisitors;
    std::size_t _thisCycleVisitorsCount = 0, _movedBackThisCycleVisitorsCount = 0;
    bool _cycleLaunched = false;
};
BOOST_DESCRIBE_STRUCT(GroupedVisitorMovementModule, (EventReceptionVisitorMovementModule),
                      (_object, _objectSpawnPoint, _objectCentralPoint, _objectEndPoint, _objectMoveTime,
                       _visitorSpawnPoints, _visitorOnBoarPoints))
