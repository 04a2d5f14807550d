#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/reactive/Signal.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"

class Button;
class CanvasGroup;
class Image;
class Label;
class Object;
class Rect;
class Tweens;
enum class RewardedButtonState;
struct SkinData;

// One look that can be chosen.
class BuildingSkinCard : public Component {
public:
    Ref<Rect> _rect;
    Ref<CanvasGroup> _canvasGroup;
    Ref<Label> _multiplierText;
    Ref<Image> _previewImage;
    Ref<Button> _button;
    Ref<Object> _selectedView;                 // a frame while it is selected
    std::vector<Ref<Object>> _paidViews;       // on one that costs an ad
    Ref<Image> _priceIcon;                     // on those: a film, or the ticket that replaces it
    Ref<Object> _freeView, _wornView;          // on one that doesn't, and on the one that the building has already
    Ref<Object> _gainView, _plainView;         // below one that earns more, and one that is only pretty
    float _time = 1;                           // seconds, of which each of its movements takes a part
    float _overshoot = 60, _overshoot2 = 2.5f; // units above its place, and how far it swings back
    float _targetY = 612;                      // its place

    Signal<BuildingSkinCard*> EventSelected;
    bool Selected = false;

    void Wake() override;

    // Hidden below the edge of the screen. What it costs, unless it is free for everybody: an ad, a ticket or nothing.
    void Init(const SkinData& skin, bool isWorn, RewardedButtonState price);
    void Show();
    Tween Hide();
    void AnimateSelected();
    void AnimateUnselected();
    ::Rect& Rect() const { return *_rect; }

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Tween _showSequence;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(BuildingSkinCard, (),
                      (_rect, _canvasGroup, _multiplierText, _previewImage, _button, _selectedView, _paidViews,
                       _priceIcon, _freeView, _wornView, _gainView, _plainView, _time, _overshoot, _overshoot2,
                       _targetY))
