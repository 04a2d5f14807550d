/*
 * Registers ZoneUnlockedScreen by an explicit call, whereas the windows and buttons of the map
 * have a static ContentKind in their own source.
 */
#include "analytics/MAnalytics.h"
#include "core/GameKinds.h"
#include "core/texts/Texts.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "progression/zones/ZoneUnlockedScreen.h"
#include "ui/base/MUI.h"

void AddProgressionKinds(Kinds& kinds) { kinds.Kind<ZoneUnlockedScreen>(); }
