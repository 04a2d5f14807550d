/*
 * Shows one speech bubble at a time, keeps it at a place that is asked for anew in each Update,
 * and animates its coming and going. ShowBubble, HideBubble and Disable share one tween handle, so
 * a new animation first kills the old one. Disable is also the common end: it clears the place and
 * hides the object.
 */
#include "meta/road/window/MetaBubbleController.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/world/Screen.h"
#include "ui/elements/WidePlace.h"

static const ContentKind<MetaBubbleController> metaBubbleControllerKind;

static constexpr float Small = 0.2f; // as it comes and goes
static constexpr double HidingTime = 0.15;

void MetaBubbleController::ShowBubble(const std::string& term, std::function<Vec2()> getPlaceOnScreen, double delay,
                                      double duration) {
    // Has to come before the new place is stored, because Disable clears it.
    Disable();
    _bubbleTMP->SetTerm(term);
    _getPlaceOnScreen = std::move(getPlaceOnScreen);
    Object& bubble = _bubbleRect->Owner();
    Tweens& tweens = _needs->tweens;
    const Sequence show = tweens.InOrder();
    show.Pause(delay)
        .Call([&bubble] {
            // Made small before it is active, so it doesn't flash at its former size.
            bubble.SetLocalScale(Vec3(Small));
            bubble.SetActive(true);
        })
        .Append(tweens.Scale(bubble, Vec3(1), 0.5).With(Ease::OutBack));
    // The time counts from the end of the growth: with delay 1 and duration 2, hiding starts after
    // 1 + 0.5 + 2 = 3.5 seconds.
    if (duration != Always) show.Pause(duration).Call([this] { HideBubble(); });
    show.While(WhileActive());
    _showSeq = show;
}

void MetaBubbleController::HideBubble() {
    if (!_bubbleRect->Owner().IsActive()) return;
    _showSeq.Kill();
    _showSeq = _needs->tweens.Scale(_bubbleRect->Owner(), Vec3(Small), HidingTime).With(Ease::InQuad);
    _showSeq.Then([this] { Disable(); }).While(WhileActive());
}

void MetaBubbleController::Update() {
    if (!_getPlaceOnScreen) return;
    const Object& around = *_bubbleRect->Owner().Parent();
    const bool isWide = WidePlace::IsWide(_needs->screen.Size.Get());
    _bubbleRect->SetAnchoredPosition(SwitchToRectTransform(_getPlaceOnScreen(), around) +
                                     (isWide ? _wideOffset : Vec2(0)));
    // The tail is off exactly when _wideOffset applies.
    _tail->SetActive(!isWide);
}

void MetaBubbleController::Disable() {
    _showSeq.Kill();
    _getPlaceOnScreen = nullptr;
    _bubbleRect->Owner().SetActive(false);
}
