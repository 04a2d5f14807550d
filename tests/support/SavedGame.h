#pragma once
#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>
#include <memory>

#include "config/GameConfig.h"
#include "config/remote/MRemoteConfig.h"
#include "core/Process.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "platform/remote/IRemoteConfigService.h"
#include "platform/remote/LocalRemoteConfig.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "start/process/AddSaves.h"
#include "support/PassingFolder.h"

// As the start of the game does it.
inline Task<> FetchRemoteValues(IRemoteConfigService& service) {
    co_await service.Fetch();
    co_await service.Activate();
}

// A game with saves and configuration on a profile of its own, and no scene. It can be started again on what it saved.
struct SavedGame {
    PassingFolder folder;
    std::filesystem::path profile = folder.path;
    std::unique_ptr<Process> process;

    SavedGame() { Start(); }
    void Start() {
        process.reset();
        process = std::make_unique<Process>(SPLASHVALE_SOURCE_ASSETS);
        AddSaves(*process, profile, false);
        Get<MRemoteConfig>().BindDefault();
        process->scenes.tasks.Start("remote values", {}, FetchRemoteValues(Get<IRemoteConfigService>()));
        Run(0.1);
    }
    // On what was saved up to this moment: what the game saves while it ends comes too late.
    void StartAfterKill() {
        const std::filesystem::path copy = folder.path / "killed";
        std::filesystem::copy(profile, copy);
        profile = copy;
        Start();
    }
    // As the studio changes it in the middle of the game.
    void SetRemote(const std::string& key, const std::string& value) {
        LocalRemoteConfig(profile, process->services).SetOnServer(key, value);
        process->scenes.tasks.Start("remote values", {}, FetchRemoteValues(Get<IRemoteConfigService>()));
        Run(0.1);
        Get<MRemoteConfig>().BindDefault();
    }
    void Run(double seconds) {
        for (long i = 0; i < std::lround(seconds * Clock::StepsPerSecond); ++i) process->scenes.Step();
    }
    template <class T>
    T& Get() {
        return process->container.Get<T>();
    }
    PrefsManager& Prefs() { return Get<PrefsManager>(); }
};
