#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "meta/cards/MetaInventory.h"

class AnimatableLock;
class Button;
class Label;
class MetaCardUI;
class Rect;
class Texts;
class Tweens;

// A place for an idea in the park: free, taken, or locked until a later park.
class MetaCardSlot : public Component {
public:
    int _order = 1;       // from 1
    int _unlockLevel = 0; // core level from which it is open
    Ref<Object> _lockedView, _emptyView;
    Ref<Object> _nearView; // with the lock, on the next place that opens; those after it are small
    Ref<::Label> _lockedLabel;
    Ref<AnimatableLock> _lock;
    Ref<MetaCardUI> _cardView;
    Ref<Button> _button;

    Signal<int> Clicked;
    Signal<> Assigned;          // an idea has landed
    bool isForceLocked = false; // by a lesson

    void Wake() override;
    void Enable() override; // with the screen
    void Disable() override { _seq.Kill(); }

    bool IsUnlocked() const;
    bool IsTaken() const { return _isTaken; }
    int UnlockLevel() const { return _unlockLevel; }
    const Rect& MainRect() const;
    void SetTutorialView(bool isOn); // it opens with a star level that is still to come
    Tween Animate();                 // it opens before the player's eyes

private:
    void ShowCard();
    void UpdateView(bool isUnlocked) const;

    friend Container;
    struct Needs {
        const MetaInventory& metaInventory;
        const PrefsManager& prefsManager;
        Texts& texts;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Tween _seq;
    bool _isForLater = false;
    bool _isTaken = false;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(MetaCardSlot, (),
                      (_order, _unlockLevel, _lockedView, _emptyView, _nearView, _lockedLabel, _lock, _cardView,
                       _button))
