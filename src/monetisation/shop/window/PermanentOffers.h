#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "monetisation/shop/IShopElement.h"

class MNonConsumables;
class MRemoteConfig;
class Object;

// Shows of what is bought for good only what the player doesn't have yet.
class PermanentOffers : public Component, public IShopElement {
public:
    Ref<Object> _boostOfferPanel; // no ads and twice the income
    Ref<Object> _noAdsOfferPanel, _incomeOfferPanel;
    Ref<Object> _bigUltimateOffer, _mediumUltimateOffer, _smallUltimateOffer;
    Ref<Object> _whatAdBreaksAre; // said to who still has them

    struct Owned {
        bool noAds = false, income = false, ultimate = false;
    };
    struct Shown {
        bool boost = false, noAds = false, income = false, big = false, medium = false, small = false;
        bool operator==(const Shown&) const = default;
    };
    static Shown WhatToShow(const Owned& owned, bool withChests);

    void OnShopOpened() override { SubscribeOffers(); }
    void Update() override { SubscribeOffers(); } // something may just have been bought

private:
    void SubscribeOffers() const;

    friend Container;
    struct Needs {
        const MNonConsumables& mNonConsumables;
        const MRemoteConfig& mRemoteConfig;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(PermanentOffers, (),
                      (_boostOfferPanel, _noAdsOfferPanel, _incomeOfferPanel, _bigUltimateOffer, _mediumUltimateOffer,
                       _smallUltimateOffer, _whatAdBreaksAre))
