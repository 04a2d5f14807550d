#pragma once
#include "candyshop/arriving/SwimmingVisitorMovementModule.h"

// They swim up to the counter, order from the water and swim away.
class WaterEventReceptionMovementModule : public SwimmingVisitorMovementModule {
public:
    using Super = SwimmingVisitorMovementModule;
    Ref<Object> _entryPoint; // its height is that of the feet of who swims

    void AddVisitorMoveIn(VisitorInfo& visitor, Object& place) override;
    void AddVisitorMoveOut(VisitorInfo& visitor, int place) override;

private:
    void SwimAndTurn(VisitorInfo& visitor, Vec3 to, Quat rotation, std::function<void()> then) const;
    Task<> SwimAway(VisitorInfo* visitor, int place);

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(WaterEventReceptionMovementModule, (SwimmingVisitorMovementModule), (_entryPoint))
