#include "platform/consent/LocalConsent.h"

#include "engine/content/Services.h"

static const ServiceKind<LocalConsent, IConsentService> localConsentKind;
