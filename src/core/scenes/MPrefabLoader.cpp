/*
 * Reads a park's level as a template and publishes it in LoadedLevel, which MSceneLoader waits for
 * before it makes the scene. A cancellable task does the reading, with retries. Each level read is
 * noted in _handles, so that unloading releases just those that were read here.
 */
#include "core/scenes/MPrefabLoader.h"

#include <spdlog/spdlog.h>

#include "config/GameConfig.h"
#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "engine/content/Templates.h"
#include "engine/scene/Scenes.h"

static const ServiceKind<MPrefabLoader> mPrefabLoaderKind;

void MPrefabLoader::PreLoadNextLevel(bool eventLevel) {
    // Without this reset the wait in MSceneLoader::Load would pass at once with the previous
    // park's level.
    LoadedLevel = nullptr;
    LoadingLevelAsync(eventLevel);
}

void MPrefabLoader::LoadingLevelAsync(bool eventLevel) {
    const LevelConfig& config = eventLevel ? _needs->gameConfig._eventConfig
                                           : _needs->gameConfig.GetLevelConfig(_needs->gameStats.LevelNumber());
    _loading.Cancel();
    _loading = CancelSource(_needs->scenes.life.Token());
    _needs->scenes.tasks.Start("load the level", _loading.Token(), Load(config._levelAssetReference));
}

Task<> MPrefabLoader::Load(std::string level) {
    for (int attempt = 1;; ++attempt) {
        co_await Frames{1};
        try {
            const Template& read = _needs->templates.Get(level);
            _handles.insert(level);
            LoadedLevel = &read;
            co_return;
        } catch (const std::exception& failure) {
            const std::string why = "The park '" + level + "' can't be opened: " + failure.what();
            // The loop has no end condition of its own: two failures warn and pause, the third
            // throws.
            if (attempt == Attempts) throw FatalError(why);
            spdlog::warn("{}", why);
        }
        co_await Seconds{PauseBetween};
    }
}

void MPrefabLoader::UnloadUnusedLevels(const LevelConfig& currentConfig) {
    for (int number = 0; number < _needs->gameConfig.UniqueLevelAmount(); ++number)
        UnloadConfig(currentConfig, _needs->gameConfig.GetLevelConfig(number));
    UnloadConfig(currentConfig, _needs->gameConfig._eventConfig);
}

void MPrefabLoader::UnloadConfig(const LevelConfig& currentConfig, const LevelConfig& config) {
    const std::string& level = config._levelAssetReference;
    // erase returns 0 for a level that isn't held, so one shared by several configs is released
    // once. Release gets the path before the last slash: "a/b/c" gives "a/b".
    if (level != currentConfig._levelAssetReference && _handles.erase(level))
        _needs->templates.Release(level.substr(0, level.rfind('/')));
}
