/*
 * Defines the static ContentKind for the jacuzzi's info, nothing more.
 */
#include "park/jacuzzi/JacuzziStationInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

static const ContentKind<JacuzziStationInfo> jacuzziStationInfoKind;
