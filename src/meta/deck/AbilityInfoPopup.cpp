/*
 * Looks up the text with its value in green markup and sets it before opening, so the old text
 * isn't seen.
 */
#include "meta/deck/AbilityInfoPopup.h"

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

static const ContentKind<AbilityInfoPopup> abilityInfoPopupKind;

void AbilityInfoPopup::Open(const std::string& description, const std::string& value) {
    _description->SetText(_needs->texts.Get(description, "<color=#23802B>" + value + "</color>"));
    InnerPopup::Open();
}
