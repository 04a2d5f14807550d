#pragma once
#include "analytics/MAnalytics.h"
#include "core/Process.h"
#include "engine/content/Services.h"
#include "saves/PrefsManager.h"
#include "start/process/AddInterface.h"
#include "start/process/AddSaves.h"
#include "support/PassingFolder.h"

// A game half a second old, with all that reports, and without a scene.
struct AnalyticsGame {
    PassingFolder profile;
    std::unique_ptr<Process> process;

    AnalyticsGame() { Start(); }
    void Start() { // again, on what it saved
        process.reset();
        process = std::make_unique<Process>(SPLASHVALE_SOURCE_ASSETS);
        AddInterface(*process);
        AddSaves(*process, profile.path, false);
        MakeServices(process->container, "config/Services");
        Pass(0.5);
    }
    void Pass(double seconds) {
        for (long i = 0; i < std::lround(seconds * Clock::StepsPerSecond); ++i) process->scenes.Step();
    }
    template <class T>
    T& Get() {
        return process->container.Get<T>();
    }
};
