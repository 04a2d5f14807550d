#include "progression/quests/track/LevelQuestRewardProgress.h"

#include <algorithm>

#include "config/GameConfig.h"
#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

static const ServiceKind<LevelQuestRewardProgress> levelQuestRewardProgressKind;
static const DocumentKind tracksKind("config/tracks", &ReadAs<LevelQuestRewardConfig>);

static constexpr const char* DataKey = "LevelQuestRewardProgress_SavedData";

void LevelQuestRewardProgress::OnAwake(int maxQuestsAmount) {
    ReadConfigs();
    _savedData = {};
    LoadRecord(_needs->prefsManager, DataKey, _savedData);
    std::erase_if(_savedData.SingleDatas, [this](const auto& park) { // of a track that content no longer has
        return !_configs.contains(park.ConstantLevelIndex) && park.OrderedLevelIndex != _needs->gameStats.LevelNumber();
    });
    AddRunningPark(maxQuestsAmount);
    for (LevelQuestRewardSingleData& park : _savedData.SingleDatas) // content may have more steps by now
        park.RewardSavedData.resize(_configs.at(park.ConstantLevelIndex)._rewards.size());
    DropFinished();
    Save();
}

void LevelQuestRewardProgress::ReadConfigs() {
    for (const LevelConfig& park : _needs->gameConfig.LevelConfigs) {
        if (park._levelQuestRewardConfig.empty()) continue;
        LevelQuestRewardConfig track;
        _needs->templates.ReadInto(track, park._levelQuestRewardConfig);
        _configs.insert_or_assign(track._constantIndex, std::move(track));
    }
}

void LevelQuestRewardProgress::AddRunningPark(int maxQuestsAmount) {
    LevelQuestRewardConfig track;
    if (!_needs->levelConfig._levelQuestRewardConfig.empty())
        _needs->templates.ReadInto(track, _needs->levelConfig._levelQuestRewardConfig);
    auto& parks = _savedData.SingleDatas;
    const int number = _needs->gameStats.LevelNumber(), constantIndex = track._constantIndex;
    _configs.try_emplace(constantIndex, std::move(track));
    if (parks.empty() || parks.back().OrderedLevelIndex != number) parks.push_back({number, constantIndex, 0, {}});
    parks.back().MaxQuestAmount = maxQuestsAmount;
    if (std::exchange(parks.back().ConstantLevelIndex, constantIndex) != constantIndex)
        parks.back().RewardSavedData.clear(); // another track than the last time
}

bool LevelQuestRewardProgress::IsCurrentRewards() const {
    return CurrentData().OrderedLevelIndex == _needs->gameStats.LevelNumber();
}

void LevelQuestRewardProgress::OnRewardGot(std::size_t index) {
    _savedData.SingleDatas.front().RewardSavedData.at(index) = true;
    const bool isAnother = DropFinished();
    Save();
    if (isAnother) CurrentDataUpdated.Raise();
}

// The running park's own track stays, done or not.
bool LevelQuestRewardProgress::DropFinished() {
    bool isAnother = false;
    while (!IsCurrentRewards() && std::ranges::count(CurrentData().RewardSavedData, false) == 0) {
        _savedData.SingleDatas.erase(_savedData.SingleDatas.begin());
        isAnother = true;
    }
    return isAnother;
}

void LevelQuestRewardProgress::Save() const { SaveRecord(_needs->prefsManager, DataKey, _savedData); }
