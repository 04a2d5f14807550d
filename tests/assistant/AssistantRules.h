#pragma once
#include "assistant/visits/AssistantConfig.h"
#include "engine/content/Services.h"
#include "start/process/AddInterface.h"
#include "support/SavedGame.h"

// The rules of the assistant without a park, to be started again and again on what they saved.
struct AssistantRules : SavedGame {
    AssistantRules() { Begin(); }

    void Restart() { // after a kill, at the moment at which all of these games begin
        const std::filesystem::path copy = folder.path / std::to_string(++_kills);
        std::filesystem::copy(profile, copy);
        profile = copy;
        Start();
        Begin();
    }
    AssistantConfig& Config() { return Get<AssistantConfig>(); }

private:
    void Begin() {
        AddInterface(*process);
        MakeServices(process->container, "config/Services");
        Config().ReloadTime = 600;
    }
    int _kills = 0;
};
