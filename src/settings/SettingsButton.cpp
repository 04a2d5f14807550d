#include "settings/SettingsButton.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "settings/SettingsPopup.h"
#include "ui/base/MUI.h"

static const ContentKind<SettingsButton> settingsButtonKind;

void SettingsButton::Subscribe() {
    _pressed.Clear();
    _pressed.Add(Owner().Find<Button>()->Clicked.Subscribe([this] { _needs->mUI.ShowWindow<SettingsPopup>(); }));
}
