#include "park/pool/PoolEffectsInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

static const ContentKind<PoolEffectsInfo> poolEffectsInfoKind;
