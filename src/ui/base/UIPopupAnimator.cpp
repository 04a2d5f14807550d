#include "ui/base/UIPopupAnimator.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Graphic.h"
#include "engine/widgets/Rect.h"
#include "ui/base/SpammedTip.h"

static const ContentKind<UIPopupAnimator> uIPopupAnimatorKind;

Tween UIPopupAnimator::PlayOpenAnimation() {
    SpammedTip::PutAwayAll(In());
    if (!_openAnimation) return _needs->tweens.Wait(0).On(*this);
    Cache();
    Rest();
    return _coming = _openAnimation->Play(*this, _needs->tweens, _durationMultiplier).On(*this);
}

Tween UIPopupAnimator::PlayCloseAnimation() {
    Cache(); // it may have come in another way
    _coming.Kill();
    const Tween going =
        _closeAnimation ? _closeAnimation->Play(*this, _needs->tweens, _durationMultiplier) : _needs->tweens.Wait(0);
    return going.On(*this);
}

UIPopupAnimator::Pose UIPopupAnimator::PoseOf(const Ref<Rect>& part) {
    return part ? Pose{part->AnchoredPosition(), part->Owner().LocalScale()} : Pose{};
}

void UIPopupAnimator::PutBack(const Ref<Rect>& part, const Pose& pose) {
    if (!part) return;
    part->SetAnchoredPosition(pose.position);
    part->Owner().SetLocalScale(pose.scale);
}

void UIPopupAnimator::Cache() {
    if (std::exchange(_isCached, true)) return;
    if (Back) _backColor = Back->_tint;
    _body = PoseOf(Body);
    _header = PoseOf(Header);
    _closeButton = PoseOf(CloseButton);
}

void UIPopupAnimator::Rest() {
    _coming.Kill();
    if (!_isCached) return;
    if (Back) Back->_tint = _backColor;
    PutBack(Body, _body);
    PutBack(Header, _header);
    PutBack(CloseButton, _closeButton);
    if (BodyCanvasGroup) BodyCanvasGroup->_alpha = 1;
}
