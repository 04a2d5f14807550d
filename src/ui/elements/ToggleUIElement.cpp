#include "ui/elements/ToggleUIElement.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"

static const ContentKind<ToggleUIElement> toggleUIElementKind;

void ToggleUIElement::Wake() {
    _lifetime.Add(Owner().Find<Button>()->Clicked.Subscribe([this] { SetValue(!_isOn); }));
}

void ToggleUIElement::SetValue(bool isOn) {
    _isOn = isOn;
    _onView->SetActive(isOn);
    _offView->SetActive(!isOn);
    ValueChanged.Raise(isOn);
}
