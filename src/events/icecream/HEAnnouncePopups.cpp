#include "events/icecream/HEAnnouncePopups.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

static const ContentKind<HEActiveAnnouncePopup> heActiveAnnouncePopupKind;
static const ContentKind<HEEndAnnouncePopup> heEndAnnouncePopupKind;
static const ContentKind<HEComingSoonPopup> heComingSoonPopupKind;
