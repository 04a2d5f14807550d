/*
 * Hands the widget types of monetisation to the Kinds object it is given, one Kind call for each:
 * the rewarded buttons, the flying ticket, the shop's buy button and the ad screen. The types go
 * in as template arguments, so the function needs no instance of them.
 */
#include "analytics/MAnalytics.h"
#include "core/GameKinds.h"
#include "core/audio/MAudio.h"
#include "core/pool/MPool.h"
#include "core/texts/Texts.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "engine/content/Templates.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "monetisation/ads/BoostOfferRewardedButton.h"
#include "monetisation/ads/FlyingWorldTicket.h"
#include "monetisation/ads/MAds.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/shop/GemShopBuyButton.h"
#include "platform/ads/LocalAdScreen.h"
#include "saves/GameStats.h"
#include "saves/MRemoteConfig.h"
#include "ui/base/BaseUI.h"

// Keeps nothing itself: the whole effect is in kinds, which belongs to the caller.
void AddMonetisationKinds(Kinds& kinds) {
    kinds.Kind<UIRewardedButton>();
    kinds.Kind<UIRewardedButtonWithCustomText>();
    kinds.Kind<BoostOfferRewardedButton>();
    kinds.Kind<FlyingWorldTicket>();
    kinds.Kind<GemShopBuyButton>();
    kinds.Kind<LocalAdScreen>();
}
