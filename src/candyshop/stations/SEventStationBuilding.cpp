/*
 * Registers the bay's station building as content through one static object.
 */
#include "candyshop/stations/SEventStationBuilding.h"

#include "engine/content/ContentKind.h"

static const ContentKind<SEventStationBuilding> sEventStationBuildingKind;
