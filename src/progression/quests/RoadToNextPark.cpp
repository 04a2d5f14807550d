#include "progression/quests/RoadToNextPark.h"

#include "config/GameConfig.h"
#include "config/LevelConfig.h"
#include "core/stats/GameStats.h"
#include "core/texts/Texts.h"
#include "engine/content/Services.h"
#include "park/levels/MGame.h"
#include "progression/quests/MLevelQuest.h"

static const ServiceKind<RoadToNextPark> roadToNextParkKind;

std::string RoadToNextPark::Left() const {
    const MLevelQuest& quests = _needs->mLevelQuest;
    if (!_needs->mGame.LevelCompleted.Get() || quests.AllQuestCompleted().Get()) return {};
    const int left = static_cast<int>(quests.CurrentQuests().size()) - quests.GotRewardQuestAmount().Get();
    const LevelConfig& next = _needs->gameConfig.GetLevelConfig(_needs->gameStats.LevelNumber() + 1);
    return _needs->texts.Get(left == 1 ? "QuestToNextPark" : "QuestsToNextPark",
                             _needs->texts.Get(next._uniqueLevelName), left);
}
