/*
 * Fills the process's container from the bottom up: the store on the profile's folder, the prefs
 * on the store, the stats on the prefs, then the remote and local configuration and the timers.
 * What is passed to a constructor here has to be made before it.
 */
#include "start/process/AddSaves.h"

#include "config/GameConfig.h"
#include "config/remote/MRemoteConfig.h"
#include "core/Process.h"
#include "core/stats/AdditionalLevelKey.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "platform/remote/LocalRemoteConfig.h"
#include "saves/PrefsManager.h"
#include "saves/ProfileFolder.h"
#include "saves/time/MAfkTimer.h"
#include "saves/time/MTimer.h"

void AddSaves(Process& process, const std::filesystem::path& profile, bool isSynced) {
    Container& container = process.container;
    container.Make<ProfileFolder>(profile);
    SaveStore& store = container.Make<SaveStore>(profile, isSynced);
    process.phases.Add(Phase::LateUpdates, [&store] { store.Tidy(); });
    PrefsManager& prefs = container.Make<PrefsManager>(store);
    container.Make<GameStats>(prefs).Initialize();
    container.Make<LevelStats>();
    container.Make<AdditionalLevelKey>();
    // Bound under its interface, so those who read remote values needn't know which service gives
    // them.
    container.BindAs<IRemoteConfigService>(container.Make<LocalRemoteConfig>(profile, process.services));
    container.Make<MRemoteConfig>();
    container.Make<GameConfig>(process.templates);
    container.Make<MAfkTimer>();
    container.Make<MTimer>();
    // Comes last, when everything made above can be found by whatever needs it.
    container.InjectAll();
}
