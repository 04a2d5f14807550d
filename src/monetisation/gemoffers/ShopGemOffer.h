#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/content/Names.h"
#include "engine/widgets/drawing/Icon.h"

class ContentCheck;
class Templates;

// More income for a while, for gems.
struct ShopGemOffer {
    float Multiplier = 2; // players' saves know an offer by this: no two have the same
    float Seconds = 1800;
    int Price = 60; // gems
    IconName Icon;  // in the list of boosts
    Term Description;

    void CheckSettings(const ContentCheck& check) const;
};
BOOST_DESCRIBE_STRUCT(ShopGemOffer, (), (Multiplier, Seconds, Price, Icon, Description))

// All such offers, from assets/config/GemOffers.json.
class GemOffersConfig {
public:
    std::vector<ShopGemOffer> _allOffers;

    explicit GemOffersConfig(Templates& templates);

    const ShopGemOffer* Find(float multiplier) const; // none: of another version of the game
    void CheckSettings(const ContentCheck& check) const;
};
BOOST_DESCRIBE_STRUCT(GemOffersConfig, (), (_allOffers))
