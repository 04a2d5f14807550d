#include "monetisation/shop/window/PermanentOffers.h"

#include "config/remote/MRemoteConfig.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "monetisation/shop/window/ShopWindow.h"

namespace RemoteKeys {
static const RemoteKey<bool> UseNoAdsOffer{"use_no_ads_offer"};
} // namespace RemoteKeys

static const ContentKind<PermanentOffers> permanentOffersKind;

PermanentOffers::Shown PermanentOffers::WhatToShow(const Owned& owned, bool withChests) {
    if (owned.ultimate) return {};
    if (!owned.noAds) return {.boost = true, .noAds = true, .big = withChests};
    return {.income = !owned.income, .medium = withChests && !owned.income, .small = withChests && owned.income};
}

void PermanentOffers::SubscribeOffers() const {
    const MNonConsumables& bought = _needs->mNonConsumables;
    const Shown shown = WhatToShow({.noAds = bought.GetUnit<NoAdsNonConsumable>().Activated(),
                                    .income = bought.GetUnit<PermanentIncomeNonConsumable>().Activated(),
                                    .ultimate = bought.GetUnit<UltimateOfferNonConsumable>().Activated()},
                                   Owner().Find<ShopWindow>()->ChestsEnabled.Get());
    _boostOfferPanel->SetActive(shown.boost);
    _whatAdBreaksAre->SetActive(shown.boost);
    _noAdsOfferPanel->SetActive(shown.noAds && _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseNoAdsOffer));
    _incomeOfferPanel->SetActive(shown.income);
    _bigUltimateOffer->SetActive(shown.big);
    _mediumUltimateOffer->SetActive(shown.medium);
    _smallUltimateOffer->SetActive(shown.small);
}
