#pragma once
#include <array>
#include <boost/describe.hpp>
#include <map>
#include <string>
#include <vector>

#include "engine/content/Names.h"
#include "engine/content/Templates.h"
#include "outfits/items/OutfitItemConfig.h"
#include "outfits/items/OutfitRarity.h"

class Figure;
class PooledEmployeeInfo;

struct AssistantOutfitConfigItem {
    OutfitItemConfig::UniqueItem Config;
    int Level = -1; // below 1: any
};
BOOST_DESCRIBE_STRUCT(AssistantOutfitConfigItem, (), (Config, Level))

// The visits of the assistant, from assets/config/Assistant.json, which says what is what. Times are in seconds.
class AssistantConfig {
public:
    TemplateOf<PooledEmployeeInfo> AssistantTemplate;
    int AssistantsAmount = 3;
    float WorkTime = 300, WaitingTime = 60, ReloadTime = 480, AnimationTime = 5;

    std::map<OutfitRarity, float> RarityWeights, LegendaryOfferRarityWeights;
    float NoItemWeight = 0;
    std::array<int, 2> LegendaryAssistantChanceWindow{12, 19};

    std::map<OutfitRarity, float> RarityCallSeconds;
    int CallsCap = 0;
    float TimeCap = 0, MinimalOfflineTime = 0;

    std::vector<AssistantOutfitConfigItem> TutorialSets;
    DocumentName Nicknames;

    std::vector<TemplateOf<Figure>> Looks; // of the stars, beside what they wear: all in assets/characters/stars/

    void Construct(Templates& templates);
    static constexpr auto Inject = &AssistantConfig::Construct;
    const std::vector<std::string>& FakeNickNames() const { return _nicknames; }
    void CheckSettings(const ContentCheck& check) const;

private:
    std::vector<std::string> _nicknames;
};
BOOST_DESCRIBE_STRUCT(AssistantConfig, (),
                      (AssistantTemplate, AssistantsAmount, WorkTime, WaitingTime, ReloadTime, AnimationTime,
                       RarityWeights, LegendaryOfferRarityWeights, NoItemWeight, LegendaryAssistantChanceWindow,
                       RarityCallSeconds, CallsCap, TimeCap, MinimalOfflineTime, TutorialSets, Nicknames))
