#include "platform/links/AppLinks.h"

#include "engine/content/Services.h"

static const ServiceKind<AppLinks> appLinksKind;
