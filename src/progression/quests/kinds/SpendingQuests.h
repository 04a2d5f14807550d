#pragma once
#include "progression/quests/FloatQuest.h"

class GameStats;
class GlobalBuffMediator;
class MAds;
class MInterstitials;
class MLevelUpgrades;
class MNonConsumables;
struct GlobalBuffStats;
struct LevelStats;

// What is spent meanwhile takes nothing away.
class EarnMoneyFloatQuest : public QuestOf<EarnMoneyFloatQuest, DelayedStartQuest> {
public:
    std::string _moneyAsString; // "1.5K"

    double RequiredAmount() const override;
    QuestWay Way() const override { return QuestWay::Park; }

private:
    void SubscribeToEvents() override;
    std::string DescribeBy(const std::string& term, Texts& texts) const override;

    friend Container;
    struct Needs {
        const LevelStats& levelStats;
    };
    Given<Needs> _needs;
};

class SpendHardCurrencyQuest : public QuestOf<SpendHardCurrencyQuest> {
    void SubscribeToEvents() override;

    friend Container;
    struct Needs {
        const GameStats& gameStats;
    };
    Given<Needs> _needs;
};

class BuyLevelUpgradeQuest : public QuestOf<BuyLevelUpgradeQuest> {
    void SubscribeToEvents() override;
    double GainedSoFar() const override;
    double LeftToGain() const override;

    friend Container;
    struct Needs {
        const MLevelUpgrades& mLevelUpgrades;
    };
    Given<Needs> _needs;
};

class UpgradeGlobalBuffQuest : public QuestOf<UpgradeGlobalBuffQuest> {
    bool IsForAllParks() const override { return true; }
    void SubscribeToEvents() override;
    double LeftToGain() const override;

    friend Container;
    struct Needs {
        const GlobalBuffMediator& globalBuffMediator;
        const GlobalBuffStats& globalBuffStats;
    };
    Given<Needs> _needs;
};

// A ticket counts as well. Passed at once for who needs no ads any more.
class WatchAdQuest : public QuestOf<WatchAdQuest> {
    void SubscribeToEvents() override;

    friend Container;
    struct Needs {
        const MAds& mAds;
        const MInterstitials& mInterstitials;
        const MNonConsumables& mNonConsumables;
    };
    Given<Needs> _needs;
};

BOOST_DESCRIBE_STRUCT(EarnMoneyFloatQuest, (DelayedStartQuest), (_moneyAsString))
BOOST_DESCRIBE_STRUCT(SpendHardCurrencyQuest, (FloatQuest), ())
BOOST_DESCRIBE_STRUCT(BuyLevelUpgradeQuest, (FloatQuest), ())
BOOST_DESCRIBE_STRUCT(UpgradeGlobalBuffQuest, (FloatQuest), ())
BOOST_DESCRIBE_STRUCT(WatchAdQuest, (FloatQuest), ())
