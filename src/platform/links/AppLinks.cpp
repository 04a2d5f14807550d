#include "platform/links/AppLinks.h"

#include "engine/content/Services.h"

static const ServiceKind<AppLinks> appLinksKind;

void AppLinks::Open(const std::string& link) {
    if (Opened.IsHeard())
        Opened.Raise(link);
    else
        launched = link;
}
