#include "ui/elements/PopupOpener.h"

#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/WidgetMotion.h"

void PopupOpener::OpenAnimation(Tweens& tweens, Object& popup, std::function<void()> onComplete) const {
    popup.SetActive(true);
    Object& panel = _popupRect->Owner();
    tweens.Kill(panel);
    tweens.Kill(*_popupFader);
    FadeTo(tweens, *_popupFader, 1, _fadeInDur)
        .From(_startFadeInAlpha)
        .With(_fadeInEase)
        .After(_fadeInDelay + _mainCGDelay)
        .Unscaled()
        .On(popup);
    tweens.Scale(panel, Vec3(1), _appearDuration)
        .From(Vec3(_startScale))
        .With({_appearEase, _appearOvershoot})
        .After(_mainCGDelay)
        .Unscaled()
        .Then(std::move(onComplete));
}

Tween PopupOpener::CloseAnimation(Tweens& tweens) const {
    Object& panel = _popupRect->Owner();
    tweens.Kill(panel);
    tweens.Kill(*_popupFader);
    FadeTo(tweens, *_popupFader, 0, _fadeOutDur)
        .From(_startFadeOutAlpha)
        .With(_fadeOutEase)
        .After(_fadeOutDelay)
        .Unscaled();
    return tweens.Scale(panel, Vec3(_startScale), _disappearDuration).From(Vec3(1)).With(_disappearEase).Unscaled();
}
