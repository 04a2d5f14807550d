#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class BuildingInfo;
class HEMainScreen;
class IceCreamRewardAnimator;
class MAudio;
class MHybridEvent;
class MUI;
class OpenEventButton;
class PrefsManager;
class QueuedEventsController;

// Joins the ice-cream days to their button on the main screen, to which ice cream flies, and to their windows.
class HybridEventUIMediator : public Component {
public:
    void Wake() override;
    void OnDestroy() override {
        _lifetimeDisposables.Clear();
        _explained.Clear();
    }

    OpenEventButton& Button() const;
    HEMainScreen& MainScreen() const;
    bool AreRulesRead() const;
    void LockForTutorial() { SetLocked(true); } // its button only tells about the event
    void UnlockForTutorial() { SetLocked(false); }

private:
    void SetLocked(bool isLocked);
    void OnButtonClicked();
    void ExplainAndShow(); // the rules, once, then the stand
    void OpenMainScreen() const;
    void EnterFromAnnouncement();
    void UpdateNotification() const;
    void ShowReward(const BuildingInfo& building, int amount) const;

    friend Container;
    struct Needs {
        MHybridEvent& mHybridEvent;
        MUI& mUI;
        MAudio& mAudio;
        IceCreamRewardAnimator& iceCreamRewardAnimator;
        QueuedEventsController& queuedEventsController;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    bool _lockedByTut = false;
    bool _onlyLooks = false; // who opens the stand next
    Subscriptions _lifetimeDisposables, _explained;
};
BOOST_DESCRIBE_STRUCT(HybridEventUIMediator, (), ())
