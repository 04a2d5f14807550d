/*
 * Has the player's character say one line after a park begins. OnInfoRegistered decides by the
 * level number and a key in the saves, then starts a task that waits and shows the bubble.
 */
#include "park/smalltalk/SLevelStartSpeech.h"

#include <spdlog/spdlog.h>

#include "core/stats/GameStats.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "park/characters/CharacterInfo.h"
#include "park/speech/DialogueBubbleController.h"
#include "saves/PrefKeysOfEach.h"
#include "saves/PrefsManager.h"

static const PrefKeysOfEach<int, LevelStartSpeechKey> Said{"LSS"};

static const ContentKind<LevelStartSpeechInfo> levelStartSpeechInfoKind;
static const ContentKind<SLevelStartSpeech> sLevelStartSpeechKind;

void SLevelStartSpeech::OnInfoRegistered(LevelStartSpeechInfo& info) {
    const std::string key = Said(info.Key);
    // Level 0 gets no speech and writes no key. Elsewhere a key that is already there means the
    // speech was started before.
    if (_needs->gameStats.LevelNumber() == 0 || _needs->prefsManager.HasKey(key)) return;
    _needs->prefsManager.SetInt(key, 1); // also when the player leaves before it comes
    StartTask("speech", LaunchBubbleWithDelay(&info));
}

Task<> SLevelStartSpeech::LaunchBubbleWithDelay(const LevelStartSpeechInfo* info) {
    co_await Seconds{static_cast<double>(info->Delay)};
    // Looked up only after the delay, so a player who is registered in the meantime still counts.
    if (All<PlayerInfo>().Count() == 0) {
        spdlog::error("Where employee...");
        co_return;
    }
    const EmployeeInfo& player = *(*All<PlayerInfo>().begin())->EmployeeInfo;
    co_await _needs->dialogueBubbleController.Say(
        *player.CharacterInfo->DialogueInfo,
        {.text = _needs->texts.Get(info->Dialogue), .type = DialogueBubbleType::Tutorial},
        static_cast<double>(info->Lifespan));
}
