#include "park/pool/PoolEffectsInfo.h"

#include "engine/content/ContentKind.h"

static const ContentKind<PoolEffectsInfo> poolEffectsInfoKind;
