/*
 * Adds the buttons and popups of the settings to the Kinds it is given, with one call for each
 * class.
 */
#include "core/GameKinds.h"
#include "engine/content/Templates.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextField.h"
#include "ui/elements/ToggleUIElement.h"
#include "ui/hud/SparkleBurst.h"
#include "ui/settings/CommunityButton.h"
#include "ui/settings/LanguageButton.h"
#include "ui/settings/NoConnectionPopup.h"
#include "ui/settings/RateUsPopup.h"
#include "ui/settings/RedeemCodePopup.h"
#include "ui/settings/SelectLanguagePopup.h"
#include "ui/settings/SettingsButton.h"
#include "ui/settings/SettingsPopup.h"
#include "ui/settings/SupportPopup.h"

// The type is all that a call passes on, so a further class needs its header above and a line
// here; the lines go by the alphabet.
void AddSettingsKinds(Kinds& kinds) {
    kinds.Kind<CommunityButton>();
    kinds.Kind<LanguageButton>();
    kinds.Kind<NoConnectionPopup>();
    kinds.Kind<RateUsPopup>();
    kinds.Kind<RedeemCodePopup>();
    kinds.Kind<SelectLanguagePopup>();
    kinds.Kind<SettingsButton>();
    kinds.Kind<SettingsPopup>();
    kinds.Kind<SupportPopup>();
}
