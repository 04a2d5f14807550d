#pragma once
#include "progression/quests/FloatQuest.h"

class MGame;
class MInventory;
class MLevelQuest;
class OutfitSetRewards;
class PrefsManager;

class OpenLootBoxQuest : public QuestOf<OpenLootBoxQuest> {
    void SubscribeToEvents() override;

    friend Container;
    struct Needs {
        const RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
};

// Own all pieces of a set, and take the reward for it.
class CompleteSetQuest : public QuestOf<CompleteSetQuest> {
    void SubscribeToEvents() override;
    double LeftToGain() const override;

    friend Container;
    struct Needs {
        const OutfitSetRewards& outfitSetRewards;
        const MLevelQuest& mLevelQuest;
    };
    Given<Needs> _needs;
};

// Use up pieces to make others better.
class SalvageOutfitQuest : public QuestOf<SalvageOutfitQuest> {
    void SubscribeToEvents() override;

    friend Container;
    struct Needs {
        const MInventory& mInventory;
    };
    Given<Needs> _needs;
};

// The same, in one park only.
class SalvageOutfitQuestOneTime : public QuestOf<SalvageOutfitQuestOneTime, SalvageOutfitQuest> {
public:
    using Super = SalvageOutfitQuest;
    bool _isOneTime = true;
    std::string _uniqueID;

    bool IsForThisPark() const override { return IsFirstTime(); }
    QuestWay Way() const override { return QuestWay::Outfits; }
    bool IsFirstTime() const;
    void SetAsPassed() const;
    std::string PassedKey() const override { return "SalvageOutfitQuestOneTime_" + _uniqueID; } // saved once it was

private:
    void OnConstruct() override;

    friend Container;
    struct Needs {
        const MGame& mGame;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    Subscriptions _leaving;
};

BOOST_DESCRIBE_STRUCT(OpenLootBoxQuest, (FloatQuest), ())
BOOST_DESCRIBE_STRUCT(CompleteSetQuest, (FloatQuest), ())
BOOST_DESCRIBE_STRUCT(SalvageOutfitQuest, (FloatQuest), ())
BOOST_DESCRIBE_STRUCT(SalvageOutfitQuestOneTime, (SalvageOutfitQuest), (_isOneTime, _uniqueID))
