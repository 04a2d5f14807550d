#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <string>
#include <vector>

#include "candyshop/badges/CandyShopAchievements.h"
#include "config/stations/StationType.h"
#include "rewards/Reward.h"

class ContentCheck;
class Texts;

using StationSequence = std::vector<StationType>; // of the candy park, in the order of building

// Asks to build stations of the candy park, and to bring them to a level.
class CandyShopQuestBase {
public:
    std::string _id; // players' saves know it by this
    std::vector<std::unique_ptr<Reward>> _lootRewards;
    AchievementTier _achievementReward = AchievementTier::None;
    int _miniGameRewards = 0; // above 0: the claw machine is filled up with tokens; so many are shown

    virtual ~CandyShopQuestBase() = default;
    void CheckSettings(const ContentCheck& check) const;

    virtual std::string QuestName() const = 0; // for reports
    virtual std::string Description(Texts& texts, const StationSequence& sequence) const = 0;
    virtual std::string ShortDescription(Texts& texts, const StationSequence& sequence) const { // beside its picture
        return Description(texts, sequence);
    }
    virtual int AskedLevel() const = 0;
    virtual StationSequence AskedStations(const StationSequence& sequence) const = 0; // each to that level
};
BOOST_DESCRIBE_STRUCT(CandyShopQuestBase, (), (_id, _lootRewards, _achievementReward, _miniGameRewards))

class CandyShopUnlockQuest : public CandyShopQuestBase {
public:
    int _stationNumber = 0; // in the order of building

    std::string QuestName() const override { return "UnlockQuest"; }
    std::string Description(Texts& texts, const StationSequence& sequence) const override;
    int AskedLevel() const override { return 1; }
    StationSequence AskedStations(const StationSequence& sequence) const override;
};
BOOST_DESCRIBE_STRUCT(CandyShopUnlockQuest, (CandyShopQuestBase), (_stationNumber))

class CandyShopStationQuest : public CandyShopQuestBase {
public:
    int _stationNumber = 0;
    int _completionLevel = 1;

    std::string QuestName() const override { return "StationQuest"; }
    std::string Description(Texts& texts, const StationSequence& sequence) const override;
    std::string ShortDescription(Texts& texts, const StationSequence& sequence) const override;
    int AskedLevel() const override { return _completionLevel; }
    StationSequence AskedStations(const StationSequence& sequence) const override;
};
BOOST_DESCRIBE_STRUCT(CandyShopStationQuest, (CandyShopQuestBase), (_stationNumber, _completionLevel))

// For all stations of the park.
class CandyShopCompletionQuest : public CandyShopQuestBase {
public:
    int _completionLevel = 1;

    std::string QuestName() const override { return "CompletionQuest"; }
    std::string Description(Texts& texts, const StationSequence& sequence) const override;
    std::string ShortDescription(Texts& texts, const StationSequence& sequence) const override;
    int AskedLevel() const override { return _completionLevel; }
    StationSequence AskedStations(const StationSequence& sequence) const override;
};
BOOST_DESCRIBE_STRUCT(CandyShopCompletionQuest, (CandyShopQuestBase), (_completionLevel))
