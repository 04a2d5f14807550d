/*
 * Loads the table of cards, checks it, and answers questions of price and power from it. The
 * constructor reads the settings and then adds up the level prices once, so what a sum of money
 * buys is a binary search in _upgradePricesSum. For the estimates, levels become star levels
 * through StarsUsuallyCome and then power through _upgradeParams.
 */
#include "meta/cards/MetaConfig.h"

#include <algorithm>
#include <cmath>

#include "engine/content/Services.h"
#include "engine/content/Templates.h"
#include "meta/balance/IdleRunningBalance.h"

static const ServiceKind<MetaConfig> metaConfigKind;
static const DocumentKind metaDocumentKind("config/Meta", [](ContentCheck& check, const std::string&) {
    const MetaConfig all(check.templates);
});

static constexpr std::array StarsUsuallyCome{0, 16, 39}; // at these levels

MetaConfig::MetaConfig(Templates& templates) {
    templates.ReadInto(*this, "config/Meta");
    std::erase_if(_cards, [](const MetaCardConfig& card) { return card.Type == MetaCardType::Park; }); // not in use yet
    // Entry 0 stays 0 and entry i is the price of climbing from level 0 to i: levels 1 and 2 cost
    // 60 and 80, so entry 2 is 140.
    for (std::size_t i = 1; i < _upgradePricesSum.size(); ++i)
        _upgradePricesSum[i] = _upgradePricesSum[i - 1] + GetUpgradePrice(static_cast<int>(i));
}

void MetaConfig::CheckSettings(const ContentCheck&) const {
    if (_upgradeParams.size() != StarsUsuallyCome.size())
        throw ContentError("/_upgradeParams", "the power of bosses is made for three star levels");
    for (const MetaCardConfig& card : _cards) {
        // An ability that knows the last star level has values for the lower ones too, so
        // GetValue's at() can't throw for them.
        if (!card.Buff || !card.Buff->Knows(MaxStarLevelIndex()))
            throw ContentError("/_cards", card._title + " needs a Buff with a value for each star level");
        // Titles are the keys of saved cards, so two alike would share one record.
        if (std::ranges::count(_cards, card._title, &MetaCardConfig::_title) > 1)
            throw ContentError("/_cards", "two cards are called " + card._title);
    }
    if (std::ranges::count(_cards, 0, &MetaCardConfig::UnlockLevel) == 0)
        throw ContentError("/_cards", "no card can be found in the first park");
}

int MetaConfig::CopiesAfter(int starLevel) const {
    int copies = 0;
    while (starLevel < MaxStarLevelIndex()) copies += Star(++starLevel).Price;
    return copies;
}

double MetaConfig::GetUpgradePrice(int level) {
    const float exponent = static_cast<float>(level) * 0.18240808f;
    return 20 * std::nearbyint(std::exp(static_cast<double>(exponent)) * static_cast<double>(2.4995465f) +
                               static_cast<double>(0.33885649f));
}

int MetaConfig::GetCardSlotAmount(int coreLevel) { return std::clamp(coreLevel + 1, 1, SlotsAmount); }

int MetaConfig::GetMaxPower(int coreLevel) const {
    const int cards = GetCardSlotAmount(coreLevel);
    const double expenses = IdleRunningBalance::GetExpensesSumByCoreLevel(coreLevel) / cards;
    const auto power = static_cast<float>(GetPowerByExpensesForSingleCard(expenses, cards));
    return std::min(_maxPowerLimit, static_cast<int>(std::nearbyint((coreLevel == 0 ? 0.9f : 1) * power)));
}

int MetaConfig::GetStarIndexForLevelIndex(int level) {
    // upper_bound finds the first threshold above the level, one past the star level held: 15
    // gives 0, 16 gives 1, 39 gives 2. A negative level counts as 0, so the result can't drop to
    // -1.
    return static_cast<int>(std::ranges::upper_bound(StarsUsuallyCome, std::max(level, 0)) - StarsUsuallyCome.begin()) -
           1;
}

int MetaConfig::GetAvAchievedCardLevelIndex(double expenses) const {
    // Starting at entry 1 keeps the result at 0 or more. Exactly 140 reaches level 2, as
    // upper_bound passes equal sums.
    const auto tooDear = std::upper_bound(_upgradePricesSum.begin() + 1, _upgradePricesSum.end(), expenses);
    return static_cast<int>(tooDear - _upgradePricesSum.begin()) - 1;
}

int MetaConfig::GetPowerByExpensesForSingleCard(double expenses, int cardAmount) const {
    return cardAmount * PossiblePower(std::min(GetAvAchievedCardLevelIndex(expenses), GetMaxIndex()));
}

// What pays a level exactly counts as the level below.
double MetaConfig::GetExpensesForSingleCard(double expenses) const {
    return *(std::lower_bound(_upgradePricesSum.begin() + 1, _upgradePricesSum.end(), expenses) - 1);
}

// The level that takes the rest counts, too.
int MetaConfig::GetAdditionalLevelAmount(int level, double expenses) const {
    if (level >= GetMaxIndex() || expenses < GetUpgradePrice(level + 1)) return 0;
    // The last level need not be paid in full: from level 0, 100 pays 60 for level 1, and the 40
    // left still count level 2, so the result is 2.
    int count = 0;
    while (expenses > 0 && level + count < GetMaxIndex()) expenses -= GetUpgradePrice(level + ++count);
    return count;
}

int MetaConfig::GetAdditionalPowerForLevels(int level, int additionalLevels) const {
    int power = 0;
    // Takes the delta of the star usual at the level gained: from 14, three levels add Star(0)
    // once and Star(1) twice.
    for (int i = 1; i <= additionalLevels; ++i) power += Star(GetStarIndexForLevelIndex(level + i)).PowerDelta;
    return power;
}
