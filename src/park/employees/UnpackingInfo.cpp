/*
 * Declares UnpackingInfo as content through one static object with internal linkage.
 */
#include "park/employees/UnpackingInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

static const ContentKind<UnpackingInfo> unpackingInfoKind;
