#include "monetisation/gemoffers/ShopGemOffer.h"

#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/content/Services.h"
#include "engine/content/Templates.h"

static const ServiceKind<GemOffersConfig> gemOffersConfigKind;
static const DocumentKind gemOffersDocument("config/GemOffers", [](ContentCheck& check, const std::string&) {
    const GemOffersConfig read(check.templates);
});

GemOffersConfig::GemOffersConfig(Templates& templates) { templates.ReadInto(*this, "config/GemOffers"); }

const ShopGemOffer* GemOffersConfig::Find(float multiplier) const {
    for (const ShopGemOffer& offer : _allOffers)
        if (std::abs(offer.Multiplier - multiplier) < 0.0001f) return &offer;
    return nullptr;
}

void ShopGemOffer::CheckSettings(const ContentCheck&) const {
    if (Price <= 0) throw ContentError("/Price", "must be above 0");
    if (Seconds <= 0) throw ContentError("/Seconds", "must be above 0");
}

void GemOffersConfig::CheckSettings(const ContentCheck&) const {
    for (const ShopGemOffer& offer : _allOffers)
        if (Find(offer.Multiplier) != &offer) throw ContentError("/_allOffers", "two offers have the same Multiplier");
}
