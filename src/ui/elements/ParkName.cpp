#include "park/speech/ParkName.h"

#include "engine/content/ContentKind.h"

static const ContentKind<ParkName> parkNameKind;
