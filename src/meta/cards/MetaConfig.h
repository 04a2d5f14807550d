#pragma once
#include <array>
#include <map>
#include <vector>

#include "meta/cards/MetaCardConfig.h"

class ContentCheck;
class Templates;

struct StarUpgradeParams {
    int PowerDelta = 0; // power for each level
    int Price = 0;      // copies of the card that this star costs
};
BOOST_DESCRIBE_STRUCT(StarUpgradeParams, (), (PowerDelta, Price))

// The cards, what their levels cost and how much power they have, from assets/config/Meta.json. Levels and star levels
// count from 0; the core level is GetCoreLevel's.
class MetaConfig {
public:
    static constexpr int SlotsAmount = 6; // for cards, in a park
    static constexpr int ResearchPriceGems = 40;
    static constexpr int LevelsPerStar = 20;
    static constexpr int PowerOfNewCard = 50;

    int _researchPriceBooks = 1;
    std::vector<StarUpgradeParams> _upgradeParams; // by star level
    std::vector<MetaCardConfig> _cards;
    std::map<MetaCardType, MetaTypeLook> TypeIcons;
    int _maxPowerLimit = 13500;

    explicit MetaConfig(Templates& templates);

    const std::vector<MetaCardConfig>& Cards() const { return _cards; }
    int MaxStarLevelIndex() const { return static_cast<int>(_upgradeParams.size()) - 1; }
    const StarUpgradeParams& Star(int starLevel) const { return _upgradeParams[static_cast<std::size_t>(starLevel)]; }
    int CopiesAfter(int starLevel) const; // for all higher ones together
    int GetPower(int level, int starLevel) const { return level * Star(starLevel).PowerDelta + PowerOfNewCard; }
    static int GetMaxLevel(int starLevel) { return (starLevel + 1) * LevelsPerStar; } // a card stays below it
    int GetMaxIndex() const { return GetMaxLevel(MaxStarLevelIndex()) - 1; }

    static double GetUpgradePrice(int level); // in InvestCoins, from the level before
    static int GetCardSlotAmount(int coreLevel);

    // What a park can use of its cards' power: as much as cards have that got an equal share of what the run pays.
    int GetMaxPower(int coreLevel) const;

    // For the strength of bosses: what so much money makes of cards that get their stars at the usual levels.
    int GetAvAchievedCardLevelIndex(double expenses) const;
    int GetPowerByExpensesForSingleCard(double expenses, int cardAmount) const;
    double GetExpensesForSingleCard(double expenses) const; // that went into whole levels
    int GetAdditionalLevelAmount(int level, double expenses) const;
    int GetAdditionalPowerForLevels(int level, int additionalLevels) const;
    int GetMaxPowerForCardAmount(int cardAmount) const { return cardAmount * PossiblePower(GetMaxIndex()); }

    void CheckSettings(const ContentCheck&) const;

private:
    static int GetStarIndexForLevelIndex(int level);
    int PossiblePower(int level) const { return GetPower(level, GetStarIndexForLevelIndex(level)); }

    std::array<double, 100> _upgradePricesSum{}; // up to a level
};
BOOST_DESCRIBE_STRUCT(MetaConfig, (), (_researchPriceBooks, _upgradeParams, _cards, TypeIcons, _maxPowerLimit))
