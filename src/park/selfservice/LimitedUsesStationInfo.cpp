/*
 * Holds only the content kind; the logic sits in the header.
 */
#include "park/selfservice/LimitedUsesStationInfo.h"

#include "engine/content/ContentKind.h"
#include "park/selfservice/CleanParticles.h"

static const ContentKind<LimitedUsesStationInfo> limitedUsesStationInfoKind;
