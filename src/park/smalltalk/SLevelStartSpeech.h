#pragma once
#include <boost/describe.hpp>

#include "core/systems/BaseSystem.h"
#include "engine/content/Names.h"
#include "park/employees/EmployeeInfo.h"

class DialogueBubbleController;
class GameStats;
class PrefsManager;
class Texts;

// By which saves know what was said.
enum class LevelStartSpeechKey { BLIza, BLStars, BLVolcano, BLMedieval };
BOOST_DESCRIBE_ENUM(LevelStartSpeechKey, BLIza, BLStars, BLVolcano, BLMedieval)

// What the player's character says soon after a new park begins, once.
class LevelStartSpeechInfo : public BaseInfo<LevelStartSpeechInfo> {
public:
    LevelStartSpeechKey Key{};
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
