/*
 * Opens the settings popup with a fade when its button is clicked.
 */
#include "ui/settings/SettingsButton.h"

#include "engine/widgets/Button.h"
#include "ui/base/MUI.h"
#include "ui/settings/SettingsPopup.h"

void SettingsButton::Subscribe() {
    // Without this a second call would open the popup twice for each click.
    _pressed.Clear();
    _pressed.Add(Owner().Find<Button>()->Clicked.Subscribe([this] { _mui->ShowWindowByFade<SettingsPopup>(); }));
}
