/*
 * Holds the static ContentKind of the sunbed's description, whose code is in the header.
 */
#include "park/sunbeds/SunbedStationInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

static const ContentKind<SunbedStationInfo> sunbedStationInfoKind;
