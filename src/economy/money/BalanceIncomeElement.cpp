#include "economy/money/BalanceIncomeElement.h"

#include "engine/motion/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"

void BalanceIncomeElement::UpdateLabel(std::string value) const { _label->SetText(std::move(value)); }

void BalanceIncomeElement::AnimateUpdate() {
    if (!_useAnimations) return;
    _dumpingTween.Kill();
    _dumpingTween = _needs->tweens.DampedScale(_moneyIconRect->Owner(), _moneyIconPunchDur, _moneyIconPunchA,
                                               _moneyIconPunchB, _moneyIconPunchW);
}
