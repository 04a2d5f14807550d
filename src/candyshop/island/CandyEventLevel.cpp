#include "candyshop/island/CandyEventLevel.h"

#include "candyshop/machine/level/CandyMachineLevelInfo.h"
#include "engine/content/ContentKind.h"
#include "park/levels/CameraMovementBoundaries.h"
#include "park/levels/LevelProgression.h"

static const ContentKind<CandyEventLevel> candyEventLevelKind;
