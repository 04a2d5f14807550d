#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class BuildingInfo;
class HybridEventBalanceLabel;
class IceCreamRewardAnimator;
class Label;
class LockableButton;
class MHybridEvent;
class MUI;
class Texts;

// Leads from the main screen to the ice-cream stand, from half a day before it opens on. Ice cream flies here.
class OpenHybridEventButton : public Component {
public:
    Ref<LockableButton> _button;
    Ref<Label> _timeLeft;
    Ref<Object> _notificator; // something can be had without serving more
    Ref<::HybridEventBalanceLabel> _balanceLabel;

    void Construct(MHybridEvent& event);
    static constexpr auto Inject = &OpenHybridEventButton::Construct;

    LockableButton& Button() const { return *_button; }
    void LockForTutorial() { _lockedByTut = true; } // it only tells about the event
    void UnlockForTutorial() { _lockedByTut = false; }
    void OnButtonClicked();

private:
    void ShowReward(const BuildingInfo& building, int amount) const;
    void UpdateNotification() const;

    friend Container;
    struct Needs {
        MHybridEvent& mHybridEvent;
        MUI& mUI;
        IceCreamRewardAnimator& iceCreamRewardAnimator;
    };
    Given<Needs> _needs;
    bool _lockedByTut = false;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(OpenHybridEventButton, (), (_button, _timeLeft, _notificator, _balanceLabel))
