#pragma once
#include <memory>

#include "engine/content/Read.h"
#include "engine/scene/Component.h"
#include "ui/base/UIPopupAnimation.h"

class CanvasGroup;
class Graphic;
class Rect;
class Tweens;

// Plays how the window beside it comes and goes, and puts its parts back before it comes again.
class UIPopupAnimator : public Component {
public:
    Ref<Graphic> Back; // darkens what is behind
    Ref<Rect> Body;
    Ref<CanvasGroup> BodyCanvasGroup;
    Ref<Rect> Header, CloseButton;
    std::unique_ptr<UIPopupAnimation> _openAnimation, _closeAnimation; // none: at once
    float _durationMultiplier = 1;

    Tween PlayOpenAnimation(); // ends with the window, as the next one
    Tween PlayCloseAnimation();
    bool IsComing() const { return _coming.IsPlaying(); }
    void Rest(); // its parts are where they were before they went

private:
    void Cache(); // remembers once how its parts rest

    struct Pose {
        Vec2 position{0};
        Vec3 scale{1};
    };
    static Pose PoseOf(const Ref<Rect>& part);
    static void PutBack(const Ref<Rect>& part, const Pose& pose);

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Color _backColor{1};
    Pose _body, _header, _closeButton;
    bool _isCached = false;
    Tween _coming;
};
BOOST_DESCRIBE_STRUCT(UIPopupAnimator, (),
                      (Back, Body, BodyCanvasGroup, Header, CloseButton, _openAnimation, _closeAnimation,
                       _durationMultiplier))
