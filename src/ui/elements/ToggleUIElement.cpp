/*
 * Taps and SetValue both end in Switch, which stores the value, shows it and then tells the
 * listeners.
 */
#include "ui/elements/ToggleUIElement.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"

static const ContentKind<ToggleUIElement> toggleUIElementKind;

void ToggleUIElement::Wake() {
    _lifetime.Add(Owner().Find<Button>()->Clicked.Subscribe([this] { Switch(!_isOn, true); }));
}

void ToggleUIElement::SetValue(bool isOn) { Switch(isOn, false); }

// ValueChanged is raised even when the value stays the same, so a listener that calls SetValue
// without a check would go round forever.
void ToggleUIElement::Switch(bool isOn, bool isTapped) {
    _isOn = isOn;
    Show(isOn, isTapped);
    ValueChanged.Raise(isOn);
}

void ToggleUIElement::Show(bool isOn, bool) {
    _onView->SetActive(isOn);
    _offView->SetActive(!isOn);
}
