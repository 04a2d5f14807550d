#pragma once
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "events/icecream/HybridEventProgress.h"
#include "ui/elements/ITipOwner.h"

class Button;
class Label;
class MHybridEvent;
class MVibration;
class OfferContents;
class Panel;
class Rect;
class ShopIAPButton;
class SparkleBurst;
class StepLock;
class Texts;
class Tweens;
class WidgetTouches;

// A step of the track: what it gives, and the button that takes it.
class HEStepRecord : public Component, public ITipOwner {
public:
    Ref<Panel> _badge; // round its number
    Ref<::Label> _levelLabel;
    Ref<Panel> _levelLabelBlink;       // flashes over that
    Ref<SparkleBurst> _unlockParticle; // where it has jumped
    Ref<OfferContents> _rewards;
    Ref<Object> _ready; // gold round the one that can be taken, and a shine that sweeps over it
    Ref<Button> _freeButton, _lockedButton;
    Ref<StepLock> _lock;
    std::vector<Ref<Object>> _untilTaken; // what tells of it
    Ref<Object> _taken;                   // in place of that
    Ref<ShopIAPButton> _iapButton;        // of a step that is sold; may be left out, as what follows
    Ref<::Label> _header, _desc;          // of the last one of a page

    Signal<HEStepRecord*> Refused; // it was pressed, and can't be taken yet

    void Show(int step);
    int Step() const { return _step; }
    void UpdateVisual();
    std::vector<const Object*> RewardPreviews() const;
    Button& FreeButton() const { return *_freeButton; }

    void Wake() override;
    void Enable() override;
    void Disable() override { Settle(); }

    const Rect& SpawnPoint() const override;
    std::string Label() const override;

private:
    void Take() const; // if it can be
    void ShowState();
    void AnimateUnlock();
    Tween AnimateLevelBadge();
    void Settle();

    friend Container;
    struct Needs {
        MHybridEvent& mHybridEvent;
        Texts& texts;
        Tweens& tweens;
        MVibration& mVibration;
        const WidgetTouches& widgetTouches;
    };
    Given<Needs> _needs;
    int _step = -1;
    HybridEventStepRecordState _shown = HybridEventStepRecordState::None;
    Tween _moving;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(HEStepRecord, (),
                      (_badge, _levelLabel, _levelLabelBlink, _unlockParticle, _rewards, _ready, _freeButton,
                       _lockedButton, _lock, _untilTaken, _taken, _iapButton, _header, _desc))
