#include "progression/quests/kinds/SpendingQuests.h"

#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/texts/DoubleConverter.h"
#include "core/texts/Texts.h"
#include "economy/buffs/GlobalBuffMediator.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "monetisation/ads/MAds.h"
#include "monetisation/ads/breaks/MInterstitials.h"
#include "monetisation/purchases/MNonConsumables.h"

static const EntryKind<Quest, EarnMoneyFloatQuest, SpendHardCurrencyQuest, BuyLevelUpgradeQuest, UpgradeGlobalBuffQuest,
                       WatchAdQuest>
    spendingQuests;

double EarnMoneyFloatQuest::RequiredAmount() const {
    return _moneyAsString.empty() ? 0 : DoubleConverter::StringToDouble(_moneyAsString);
}
void EarnMoneyFloatQuest::SubscribeToEvents() { CountRises(_needs->levelStats.Money); }
std::string EarnMoneyFloatQuest::DescribeBy(const std::string& term, Texts& texts) const {
    return texts.Get(term, DoubleConverter::ToPrettyString(RequiredAmount()));
}

void SpendHardCurrencyQuest::SubscribeToEvents() { CountFalls(_needs->gameStats.HardBalance()); }

void BuyLevelUpgradeQuest::SubscribeToEvents() {
    Follow(_needs->mLevelUpgrades.LevelUpgradesBought.Subscribe([this] { IncreaseProgress(); }));
}

double BuyLevelUpgradeQuest::GainedSoFar() const {
    return static_cast<double>(_needs->mLevelUpgrades.LevelUpgradeSaveLoader().GetCompletedUpgrades().size());
}

double BuyLevelUpgradeQuest::LeftToGain() const {
    return static_cast<double>(_needs->mLevelUpgrades.LevelUpgradeSaveLoader().UncompletedUpgrades.size());
}

void UpgradeGlobalBuffQuest::SubscribeToEvents() {
    Follow(_needs->globalBuffStats.Bought.Subscribe([this] { IncreaseProgress(); }));
}
double UpgradeGlobalBuffQuest::LeftToGain() const { return _needs->globalBuffMediator.LevelsLeft(); }

void WatchAdQuest::SubscribeToEvents() {
    Follow(_needs->mAds.RewardReceived.Subscribe([this] { IncreaseProgress(); }));
    Follow(_needs->mAds.RewardedTicketed.Subscribe([this] { IncreaseProgress(); }));
    Follow(_needs->mInterstitials.InterstitialViewed.Subscribe([this] { IncreaseProgress(); }));
    const auto& allInclusive = _needs->mNonConsumables.GetUnit<UltimateOfferNonConsumable>();
    if (allInclusive.Activated()) return IncreaseProgress(RequiredAmount());
    Follow(allInclusive.UnitActivated.Subscribe([this] { IncreaseProgress(RequiredAmount()); }));
}
