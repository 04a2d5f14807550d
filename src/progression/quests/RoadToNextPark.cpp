#include "progression/quests/RoadToNextPark.h"

#include <algorithm>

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
    const auto left = std::ranges::count(quests.CurrentQuests(), false, &Quest::IsCompleted); // rewards can wait
    if (!_needs->mGame.LevelCompleted.Get() || left == 0) return {};
    const LevelConfig& next = _needs->gameConfig.GetLevelConfig(_needs->gameStats.LevelNumber() + 1);
    return _needs->texts.Get(left == 1 ? "QuestToNextPark" : "QuestsToNextPark",
                             _needs->texts.Get(next._uniqueLevelName), left);
}
