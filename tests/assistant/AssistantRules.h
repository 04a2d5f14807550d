#pragma once
#include "assistant/visits/AssistantConfig.h"
#include "engine/content/Services.h"
#include "engine/frame/Random.h"
#include "support/SavedGame.h"

// The rules of the assistant without a park, to be started again and again on what they saved.
struct AssistantRules : SavedGame {
    AssistantRules() { Begin(); }

    void Restart(double secondsAway) { // after a kill
        const Instant then = process->clock.Now() + std::chrono::milliseconds(std::lround(secondsAway * 1000));
        StartAfterKill();
        process->clock.StartAt(then, std::chrono::minutes(0));
        Begin();
    }
    AssistantConfig& Config() { return Get<AssistantConfig>(); }
    void Pass(double seconds) { Run(seconds); }

private:
    void Begin() {
        MakeServices(process->container, "config/Services");
        Config().ReloadTime = 600;
    }
};
