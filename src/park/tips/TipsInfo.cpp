/*
 * Holds the ContentKind object of TipsInfo for the whole run.
 */
#include "park/tips/TipsInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

static const ContentKind<TipsInfo> tipsInfoKind;
