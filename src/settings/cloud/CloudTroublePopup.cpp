#include "settings/cloud/CloudDamagedPopup.h"

#include "engine/content/ContentKind.h"

static const ContentKind<CloudDamagedPopup> cloudDamagedPopupKind;
