/*
 * Keeps a saved list of parks with the rewards taken from their tracks, and moves on from the
 * front entry once nothing in it is left to take. OnAwake must run first: it reads the tracks,
 * loads the record, puts the running park at the back and saves. From then on OnRewardGot marks
 * steps of the front entry, drops finished ones, saves, and signals if the front has changed.
 */
#include "progression/quests/track/LevelQuestRewardProgress.h"

#include <algorithm>
#include <set>

#include "config/GameConfig.h"
#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

static const ServiceKind<LevelQuestRewardProgress> levelQuestRewardProgressKind;

// Two tracks with one index would share what players have taken.
static void CheckTracks(ContentCheck& check, const std::string& name) {
    std::set<int> taken;
    for (const std::string& document : check.templates.NamesIn("config/tracks")) {
        LevelQuestRewardConfig track;
        check.templates.ReadInto(track, document);
        // insert fails for an index met before, so of two tracks with index 5 the later one in the
        // list gets the error and the earlier one passes.
        if (taken.insert(track._constantIndex).second || document != name) continue;
        static constexpr const char* Path = "/_constantIndex";
        check.Add(check.templates.PlaceOf(name, Path), Path,
                  "another track has " + std::to_string(track._constantIndex));
    }
}
static const DocumentKind tracksKind("config/tracks", &CheckTracks);

static const PrefKey<std::string> DataKey{"LevelQuestRewardProgress_SavedData"};

void LevelQuestRewardProgress::OnAwake(int maxQuestsAmount) {
    for (const LevelConfig& park : _needs->gameConfig.LevelConfigs) {
        LevelQuestRewardConfig track = TrackOf(park);
        _configs.insert_or_assign(track._constantIndex, std::move(track));
    }
    _orderedCurrentLevelIndex = _needs->gameStats.LevelNumber();
    _savedData = {};
    LoadRecord(_needs->prefsManager, DataKey, _savedData);
    AddRunningPark(maxQuestsAmount);
    // Added steps come in as false, thus still to take: {true, true} with three rewards becomes
    // {true, true, false}. This must precede DropFinished, which takes an entry without flags for
    // finished.
    for (LevelQuestRewardSingleData& park : _savedData.SingleDatas) // content may have more steps by now
        park.RewardSavedData.resize(ConfigOf(park)._rewards.size());
    DropFinished();
    Save();
}

LevelQuestRewardConfig LevelQuestRewardProgress::TrackOf(const LevelConfig& park) const {
    LevelQuestRewardConfig track;
    if (!park._levelQuestRewardConfig.empty()) _needs->templates.ReadInto(track, park._levelQuestRewardConfig);
    return track;
}

void LevelQuestRewardProgress::AddRunningPark(int maxQuestsAmount) {
    auto& parks = _savedData.SingleDatas;
    const int track = TrackOf(_needs->levelConfig)._constantIndex;
    if (parks.empty() || parks.back().OrderedLevelIndex != _orderedCurrentLevelIndex)
        parks.push_back({_orderedCurrentLevelIndex, track, 0, {}});
    parks.back().MaxQuestAmount = maxQuestsAmount;
    if (std::exchange(parks.back().ConstantLevelIndex, track) != track)
        parks.back().RewardSavedData.clear(); // content has another track for it than the last time
}

// None, when content no longer has it.
const LevelQuestRewardConfig& LevelQuestRewardProgress::ConfigOf(const LevelQuestRewardSingleData& park) const {
    // Static, since a reference to it is handed out.
    static const LevelQuestRewardConfig none;
    const auto track = _configs.find(park.ConstantLevelIndex);
    return track == _configs.end() ? none : track->second;
}

void LevelQuestRewardProgress::OnRewardGot(std::size_t index) {
    // at throws for a step beyond the track's rewards.
    _savedData.SingleDatas.front().RewardSavedData.at(index) = true;
    const bool isAnother = DropFinished();
    Save();
    if (isAnother) CurrentDataUpdated.Raise();
}

// The running park's own track stays, done or not.
bool LevelQuestRewardProgress::DropFinished() {
    bool isAnother = false;
    // Stops at the running park at the latest. Its entry is at the back, so the list doesn't run
    // empty and CurrentData keeps a front to return.
    while (!IsCurrentRewards() && std::ranges::count(CurrentData().RewardSavedData, false) == 0) {
        _savedData.SingleDatas.erase(_savedData.SingleDatas.begin());
        isAnother = true;
    }
    return isAnother;
}

void LevelQuestRewardProgress::Save() const { SaveRecord(_needs->prefsManager, DataKey, _savedData); }
