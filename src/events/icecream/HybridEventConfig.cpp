/*
 * Reads the event's settings and flattens the pages of steps into one list, beside a running total
 * of the ice cream they need. Levels and step numbers are looked up in these two lists, which the
 * constructor fills once. CheckSettings turns broken settings into content errors, and the lookups
 * count on what it demands: positive amounts and at least one step.
 */
#include "events/icecream/HybridEventConfig.h"

#include <algorithm>

#include "core/texts/NumberInText.h"
#include "engine/content/ContentKind.h"
#include "engine/content/Services.h"
#include "engine/content/Templates.h"
#include "monetisation/purchases/ProductCatalogue.h"

static const ServiceKind<HybridEventConfig> hybridEventConfigKind;
static const DocumentKind iceCreamDocument("config/IceCream", [](ContentCheck& check, const std::string&) {
    const HybridEventConfig read(check.templates);
});

HybridEventConfig::HybridEventConfig(Templates& templates) {
    templates.ReadInto(*this, "config/IceCream");
    int overall = 0;
    for (const auto& page : _pageConfigs)
        for (const HybridEventStepConfig& step : page) {
            // Points into _pageConfigs, so adding or removing steps there later would leave this
            // pointer dangling.
            _steps.push_back(&step);
            // Amounts of 1, 4 and 5 give totals of 1, 5 and 10.
            _amountsOverall.push_back(overall += step._amountToUnlock);
        }
}

int HybridEventConfig::FreeSteps() const {
    // Drops sold steps only from the end: free, sold, free, sold gives 3, as the sold one in
    // between still counts.
    int steps = MaxEventLevel();
    while (steps > 0 && Step(steps - 1).IsIAP()) --steps;
    return steps;
}

int HybridEventConfig::GetEventLevel(int convertedAmount) const {
    // Counts the totals that aren't above the amount: with 1, 5 and 10, an amount of 4 gives level
    // 1 and 5 gives 2. The search needs the totals in ascending order.
    return static_cast<int>(std::ranges::upper_bound(_amountsOverall, convertedAmount) - _amountsOverall.begin());
}

int HybridEventConfig::RequiredLevel(int placement) const {
    const bool hasOwn = _softShop.at(static_cast<std::size_t>(placement)).HaveRequiredLevel;
    // With 10 steps, placement 2 opens at level 3, while placement 14 is held to level 10.
    return hasOwn ? std::min(placement + 1, MaxEventLevel()) : MaxEventLevel();
}

void HybridEventConfig::CheckSettings(const ContentCheck& check) const {
    CheckNumberInText(check, "_savedAmountPerStationUpgrade", "IceCreamRuleStars", _savedAmountPerStationUpgrade);
    const ProductCatalogue catalogue(check.templates);
    if (_pageConfigs.empty()) throw ContentError("/_pageConfigs", "there is no step");
    for (const auto& page : _pageConfigs) {
        if (page.empty()) throw ContentError("/_pageConfigs", "a page has no step");
        for (const HybridEventStepConfig& step : page) {
            if (step._amountToUnlock <= 0) throw ContentError("/_pageConfigs", "each step needs ice cream");
            if (step.IsIAP() && !catalogue.Find(step._productID))
                throw ContentError("/_pageConfigs", "sells " + step._productID + ", which no file of products has");
        }
    }
    const HybridEventStepConfig& first = _pageConfigs.front().front();
    if (first._amountToUnlock != _amountPerConversion || first.IsIAP())
        throw ContentError("/_pageConfigs", "the first step is learnt with a single serving, and free");
    for (const HESoftShopPlacementConfig& placement : _softShop)
        if (!placement.Reward || placement.Price < 0 || placement.AvailableAmount < 1)
            throw ContentError("/_softShop", "each needs a reward, a price, and one at least to sell");
    if (_softShop.empty() || _softShop.front().Price != 0 || !_softShop.front().HaveRequiredLevel)
        throw ContentError("/_softShop", "the first one is learnt with, so it is a gift from the first step on");
    if (_exchange._rewardsIceCream.empty()) throw ContentError("/_exchange", "needs a reward for an ad");
}
