#pragma once
#include <functional>

#include "core/scenes/SceneIndices.h"
#include "events/periods/MGameEvent.h"
#include "saves/PrefKey.h"

class MSceneLoader;
class MUI;

// The candy event: for a week there is another park, Sweet Bay. Each of the two scenes has its own side of the event:
// the player's park the way in, the bay the play and the way back.
//
// What else belongs to the event is a service of its own, in the scenes that need it, and follows the event's state
// from here. Who stands first in the scene's list hears first.
class MCandyShopEvent : public MGameEvent {
public:
    using Super = MGameEvent;

    Reactive<bool> IsLookedAt; // in one of its windows: it doesn't end then
    Signal<> StartDateChanged; // in the bay: another event than at the last visit; what was kept of that one goes

    ConcreteCalendarEventType Type() const override { return ConcreteCalendarEventType::CandyShop; }
    void InvokeModulesAwake() override { Timer().OnAwake(); }

    // While the scene is made: tells the state now and each later one. Nothing ever while the event is switched off.
    void Follow(std::function<void(ChallengeEventState)> onStateChanged);

    virtual void Travel() = 0; // into the bay, or home again

protected:
    static inline const PrefKey<std::string> PeriodKey{"CandyShopEventSavingsDay_since_2_30"},
        PassedStatesKey{"CandyShopEventFirstStatePassed_since_2_30"};
    static inline const PrefKey<int> IconShownKey{"CandyShopAnnouncerIconShown"}, EndUntoldKey{"CandyShopEndUntold"};
    void TravelTo(SceneIndices scene); // closes all windows on the way

private:
    friend Container;
    struct Needs {
        MSceneLoader& mSceneLoader;
        MUI& mUI;
    };
    Given<Needs> _needs;
};
