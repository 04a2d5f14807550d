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
    const auto& quests = _needs->mLevelQuest.CurrentQuests();
    if (!_needs->mGame.LevelCompleted.Get() || std::ranges::all_of(quests, &Quest::IsCompleted)) return {};
    const std::size_t left = quests.size(); // as their window counts, with those whose reward waits
    const LevelConfig& next = _needs->gameConfig.GetLevelConfig(_needs->gameStats.LevelNumber() + 1);
    return _needs->texts.Get(left == 1 ? "QuestToNextPark" : "QuestsToNextPark",
                             _needs->texts.Get(next._uniqueLevelName), left);
}
