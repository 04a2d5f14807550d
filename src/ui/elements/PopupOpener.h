#pragma once
#include <boost/describe.hpp>
#include <functional>

#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Ref.h"

class CanvasGroup;
class Object;
class Rect;
class Tweens;

// How a panel pops up and goes again, also while the time scale is 0. A setting of windows.
struct PopupOpener {
    Ref<Rect> _popupRect;
    Ref<CanvasGroup> _popupFader;
    float _startScale = 0.2f;
    float _appearDuration = 0.4f; // seconds, as all that follow
    BezierEase _appearEase = BezierEase::OutBack;
    float _appearOvershoot = 1.1f;
    float _disappearDuration = 0.25f;
    BezierEase _disappearEase = BezierEase::InSine;
    float _mainCGDelay = 0.05f;
    float _startFadeInAlpha = 0.07f, _fadeInDur = 0.24f, _fadeInDelay = 0;
    BezierEase _fadeInEase = BezierEase::OutCubic;
    float _startFadeOutAlpha = 1, _fadeOutDur = 0.17f, _fadeOutDelay = 0.07f;
    BezierEase _fadeOutEase = BezierEase::InOutSine;

    void OpenAnimation(Tweens& tweens, Object& popup, std::function<void()> onComplete = {}) const;
    Tween CloseAnimation(Tweens& tweens) const;
};
BOOST_DESCRIBE_STRUCT(PopupOpener, (),
                      (_popupRect, _popupFader, _startScale, _appearDuration, _appearEase, _appearOvershoot,
                       _disappearDuration, _disappearEase, _mainCGDelay, _startFadeInAlpha, _fadeInDur, _fadeInDelay,
                       _fadeInEase, _startFadeOutAlpha, _fadeOutDur, _fadeOutDelay, _fadeOutEase))
