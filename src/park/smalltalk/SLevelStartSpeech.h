#pragma once
#include <boost/describe.hpp>
#include <string>

#include "core/systems/BaseSystem.h"
#include "engine/content/Names.h"
#include "park/employees/EmployeeInfo.h"

class DialogueBubbleController;
class GameStats;
class PrefsManager;
class Texts;

// What the player's character says soon after a new park begins, once.
class LevelStartSpeechInfo : public BaseInfo<LevelStartSpeechInfo> {
public:
    std::string Key;               // tells it from others
    Term Dialogue;                 // a term
    float Delay = 3, Lifespan = 4; // seconds
};
BOOST_DESCRIBE_STRUCT(LevelStartSpeechInfo, (), (Key, Dialogue, Delay, Lifespan))

class SLevelStartSpeech : public BaseSystem<PlayerInfo, LevelStartSpeechInfo> {
private:
    void OnInfoRegistered(LevelStartSpeechInfo& info) override;
    Task<> LaunchBubbleWithDelay(const LevelStartSpeechInfo* info);

    friend Container;
    struct Needs {
        DialogueBubbleController& dialogueBubbleController;
        PrefsManager& prefsManager;
        const GameStats& gameStats;
        Texts& texts;
    };
    Given<Needs> _needs;
};
