#include "ui/elements/SwitchButton.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"

static const ContentKind<SwitchButton> switchButtonKind;

void SwitchButton::Show(bool isOn, bool isTapped) {
    ToggleUIElement::Show(isOn, isTapped);
    _sliding.Kill();
    const float end = isOn ? 1 : 0;
    if (!isTapped) return SlideTo(end);
    _sliding = _needs->tweens.Value(_shown, end, 0.16, [this](float part) { SlideTo(part); }).On(*this);
}

void SwitchButton::SlideTo(float part) {
    _shown = part;
    _handle->SetAnchoredPosition({glm::mix(_handleStartX, _handleEndX, part), _handle->AnchoredPosition().y});
    _background->_color = {glm::mix(_inactiveColor.top, _activeColor.top, part),
                           glm::mix(_inactiveColor.bottom, _activeColor.bottom, part)};
}
