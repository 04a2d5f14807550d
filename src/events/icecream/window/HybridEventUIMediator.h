#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class BuildingInfo;
class HEMainScreen;
class IceCreamRewardAnimator;
class MHybridEvent;
class MUI;
class OpenEventButton;

// Joins the ice-cream days to their button on the main screen, to which ice cream flies, and to their windows.
class HybridEventUIMediator : public Component {
public:
    void Wake() override;
    void OnDestroy() override { _lifetimeDisposables.Clear(); }

    OpenEventButton& Button() const;
    HEMainScreen& MainScreen() const;
    void LockForTutorial() { _lockedByTut = true; } // its button only opens the rules
    void UnlockForTutorial() { _lockedByTut = false; }

private:
    void OnButtonClicked();
    void OpenMainScreen() const;
    void UpdateNotification() const;
    void ShowReward(const BuildingInfo& building, int amount) const;

    friend Container;
    struct Needs {
        MHybridEvent& mHybridEvent;
        MUI& mUI;
        IceCreamRewardAnimator& iceCreamRewardAnimator;
    };
    Given<Needs> _needs;
    bool _lockedByTut = false;
    Subscriptions _lifetimeDisposables;
};
BOOST_DESCRIBE_STRUCT(HybridEventUIMediator, (), ())
