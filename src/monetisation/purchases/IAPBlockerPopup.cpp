#include "monetisation/purchases/IAPBlockerPopup.h"

#include "engine/content/Services.h"
#include "engine/scene/Object.h"

static const ServiceKind<IAPBlockerPopup> iapBlockerPopupKind;

void IAPBlockerPopup::Show() const { Owner().SetActive(true); }
void IAPBlockerPopup::Hide() const { Owner().SetActive(false); }
