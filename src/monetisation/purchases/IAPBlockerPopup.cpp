/*
 * Switches its own object on and off, and hides it from Update once more than the longest wait has
 * passed in unscaled time since it was last enabled.
 */
#include "monetisation/purchases/IAPBlockerPopup.h"

#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"

static const ServiceKind<IAPBlockerPopup> iapBlockerPopupKind;

void IAPBlockerPopup::Show() const { Owner().SetActive(true); }
void IAPBlockerPopup::Hide() const { Owner().SetActive(false); }
void IAPBlockerPopup::Enable() { _shownAt = _needs->clock.UnscaledTime(); }

void IAPBlockerPopup::Update() {
    if (_needs->clock.UnscaledTime() - _shownAt > static_cast<double>(_longestWait)) Hide();
}
