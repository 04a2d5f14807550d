#include "economy/money/BalanceIncomeElement.h"

#include "engine/motion/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"

void BalanceIncomeElement::UpdateLabel(std::string value) const { _label->SetText(std::move(value)); }

void BalanceIncomeElement::BumpLabel() const {
    Object& label = _label->Owner();
    _needs->tweens.Kill(label);
    label.SetLocalScale(Vec3(1));
    _needs->tweens.PunchScale(label, Vec3(0.3f), 0.3, 1, 1);
}

void BalanceIncomeElement::AnimateUpdate() {
    if (!_useAnimations) return;
    _dumpingTween.Kill();
    _dumpingTween = _needs->tweens.DampedScale(_moneyIconRect->Owner(), _moneyIconPunchDur, _moneyIconPunchA,
                                               _moneyIconPunchB, _moneyIconPunchW);
}
