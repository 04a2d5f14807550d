#pragma once
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class BuildingComponent;
class PrefsManager;
class Tweens;

// Points at the mark of a building that can be improved, until the player has improved three. All of them count
// together.
class CountableTutorialArrow : public Component {
public:
    using ListedAs = CountableTutorialArrow;
    static constexpr int AmountTotal = 3;

    void SetBuilding(const BuildingComponent& building) { _building = &building; } // before it shows

    void Wake() override;
    void Enable() override;

private:
    void OnUpgraded();

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    const BuildingComponent* _building = nullptr;
    Subscriptions _lifetime;
};
