/*
 * Makes LimitedUsesStationInfo a kind of content.
 */
#include "park/cleaning/LimitedUsesStationInfo.h"

#include "engine/content/ContentKind.h"
#include "park/cleaning/CleanParticles.h"

static const ContentKind<LimitedUsesStationInfo> limitedUsesStationInfoKind;
