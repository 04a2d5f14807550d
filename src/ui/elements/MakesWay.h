#pragma once
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class MUI;
class Tweens;
class Window;

// On what would lie under the window of a building: it is gone while one is open.
class MakesWay : public Component {
public:
    void Wake() override;
    void OnDestroy() override { _lifetime.Clear(); }

private:
    void MakeWayFor(Window& opened);
    bool IsAnyOpen() const;
    void Show(bool isShown) const;

    friend Container;
    struct Needs {
        MUI& mUI;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(MakesWay, (), ())
