/*
 * Tracks the runner's position, the totals over all runs and the counters that restart with each
 * park. LoadProgress fills them from the saves, at construction and after a cloud reload, and
 * forces them into range. The methods that advance the run change several counters inside a batch
 * and end in SaveData. Free dashes live in a record of their own.
 */
#include "meta/running/IdleRunningProgress.h"

#include <algorithm>

#include "engine/content/Services.h"
#include "meta/balance/CoreLevel.h"
#include "meta/running/IdleRunningConfig.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "saves/cloud/CloudBootstrapPart.h"

namespace PrefKeys {
static const PrefKey<std::string> IdleRunningProgress{"pref_idle_running_progress_v2_28_plus"},
    OldIdleRunningProgress{"pref_idle_running_progress"}, // of games before 2.28
    IdleRunningRewardDashes{"PreIdleRunningRewardDashProgress"};
} // namespace PrefKeys

static const ServiceKind<IdleRunningProgress> idleRunningProgressKind;

// More than anybody reaches: damaged records have it, and Wharf Street counts up to the level.
static constexpr int MostOfAll = 1'000'000, MostLevelsOfPark = 1'000;

struct RewardDashSavedData {
    Reactive<int> RewardDashAmount;
};
BOOST_DESCRIBE_STRUCT(RewardDashSavedData, (), (RewardDashAmount))

void IdleRunningProgress::Construct(CloudBootstrapPart& cloudBootstrapPart) {
    _lifetime.Add(cloudBootstrapPart.CloudGameReload.Subscribe([this] { LoadProgress(); }));
    LoadProgress();
}

void IdleRunningProgress::LoadProgress() {
    PrefsManager& prefs = _needs->prefsManager;
    IdleRunningSavedData saved;
    // The old record wins while it exists, even beside a new one; SaveData removes it once the new
    // one is written.
    const bool isOld = prefs.HasKey(PrefKeys::OldIdleRunningProgress);
    LoadRecord(prefs, isOld ? PrefKeys::OldIdleRunningProgress : PrefKeys::IdleRunningProgress, saved);

    const auto load = [](Reactive<int>& to, const Reactive<int>& from, int most = MostOfAll) {
        to.Set(std::clamp(from.Get(), 0, most));
    };
    // Level comes first, because the limits for Stage and SubStage depend on the run it selects.
    // Clamped, it is also a valid argument for GetLevelConfig.
    load(_savedData.Level, saved.Level);
    const IdleRunningSingleLevelConfig& run = _needs->idleRunningConfig.GetLevelConfig(_savedData.Level.Get());
    // Positions count from 0: with three stages, a saved 5 becomes 2.
    load(_savedData.Stage, saved.Stage, run._stageAmount - 1);
    // The larger count is the limit, as the number of sub-stages that applies is known to the
    // caller of PassSubStage, not here.
    load(_savedData.SubStage, saved.SubStage, std::max(run._tutorialSubStageAmount, run._minSubStagesAmount) - 1);
    load(_savedData.AccelerationAmount, saved.AccelerationAmount);
    _savedData.IsLevelCompleted.Set(saved.IsLevelCompleted.Get());
    load(_savedData.AllStage, saved.AllStage);
    load(_savedData.AllSubStage, saved.AllSubStage);
    load(_savedData.InnerLevel, saved.InnerLevel, MostLevelsOfPark);
    _savedData.CoreLevelDataList = std::move(saved.CoreLevelDataList);
    // Moves an old record to the new key at once. While writing is blocked this does nothing, and
    // the next load starts from the old record again.
    if (isOld) SaveData();

    RewardDashSavedData dashes;
    LoadRecord(prefs, PrefKeys::IdleRunningRewardDashes, dashes);
    load(_rewardedDashes, dashes.RewardDashAmount);
}

void IdleRunningProgress::SaveData() {
    PrefsManager& prefs = _needs->prefsManager;
    if (prefs.BlockWriting) return; // the old record must stay, too
    // Writing the new record and deleting the old one belong together; a deletion alone would lose
    // the progress.
    const PrefsManager::Batch together(prefs);
    SaveRecord(prefs, PrefKeys::IdleRunningProgress, _savedData);
    if (prefs.HasKey(PrefKeys::OldIdleRunningProgress)) prefs.DeleteKey(PrefKeys::OldIdleRunningProgress);
}

// Others pay for a sub-stage before they pay for its stage: they go by this order.
void IdleRunningProgress::PassSubStage(int stages, int subStages) {
    const PrefsManager::Batch together(_needs->prefsManager);
    const auto next = [](Reactive<int>& count) { count.Set(count.Get() + 1); };
    next(_savedData.AccelerationAmount);
    // In a run of 3 stages with 3 sub-stages, Stage 1 and SubStage 2 end the stage but not the
    // run, and lead to Stage 2, SubStage 0. From Stage 2, SubStage 2 the position stays put until
    // BeginRun resets it.
    const bool endsStage = _savedData.SubStage.Get() + 1 >= subStages;
    const bool endsRun = endsStage && _savedData.Stage.Get() + 1 >= stages;
    if (!endsStage) {
        next(_savedData.SubStage);
    } else if (!endsRun) {
        next(_savedData.Stage);
        _savedData.SubStage.Set(0);
    }
    // The totals follow the position, so whoever reacts to them already reads the new Stage and
    // SubStage.
    next(_savedData.AllSubStage);
    if (endsStage) next(_savedData.AllStage);
    if (endsRun) _savedData.IsLevelCompleted.Set(true);
    SaveData();
}

void IdleRunningProgress::BeginRun(int level) {
    const PrefsManager::Batch together(_needs->prefsManager);
    // Shifts by as much as Level does, so it must run before Level is overwritten. From Level 12
    // and InnerLevel 4, level 13 gives 5, while level 5 would give -3 and so 0.
    _savedData.InnerLevel.Set(std::max(_savedData.InnerLevel.Get() + level - _savedData.Level.Get(), 0));
    _savedData.Level.Set(level);
    _savedData.SubStage.Set(0);
    _savedData.Stage.Set(0);
    _savedData.IsLevelCompleted.Set(false);
    SaveData();
}

// The run itself goes on where it was; prices and incomes begin anew.
void IdleRunningProgress::OnCoreLevelUpped() {
    const PrefsManager::Batch together(_needs->prefsManager);
    // Counts on the core level having been raised already: the park left behind is the one before
    // it.
    const int left = GetCoreLevel(_needs->prefsManager) - 1;
    std::vector<CoreLevelData>& all = _savedData.CoreLevelDataList;
    // Keeps one entry per park; leaving the same one again overwrites its entry.
    auto data = std::ranges::find(all, left, &CoreLevelData::CoreLevelIndex);
    if (data == all.end()) data = all.insert(all.end(), {left});
    *data = {left, _savedData.InnerLevel.Get(), _savedData.Stage.Get(), _savedData.SubStage.Get()};
    // Reset after the entry above has taken InnerLevel, which would otherwise be recorded as 0.
    _savedData.AccelerationAmount.Set(0);
    _savedData.InnerLevel.Set(0);
    SaveData();
}

void IdleRunningProgress::RefreshDataList() {
    _savedData.CoreLevelDataList.clear();
    SaveData();
}

void IdleRunningProgress::IncreaseRewardDashed(int amount) {
    if (amount == 0) return;
    // Using more than there are stops at 0: 2 left and -3 give 0.
    _rewardedDashes.Set(std::max(_rewardedDashes.Get() + amount, 0));
    SaveRecord(_needs->prefsManager, PrefKeys::IdleRunningRewardDashes,
               RewardDashSavedData{Reactive<int>(_rewardedDashes.Get())});
}
