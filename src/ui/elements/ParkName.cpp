#include "ui/elements/ParkName.h"

#include "engine/content/ContentKind.h"

static const ContentKind<ParkName> parkNameKind;
