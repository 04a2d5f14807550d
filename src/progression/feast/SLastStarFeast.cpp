#include "progression/feast/SLastStarFeast.h"

#include <array>

#include "core/audio/MAudio.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "park/buildings/BuildingComponent.h"
#include "park/characters/CharacterInfo.h"
#include "park/levels/MGame.h"
#include "park/quiet/QuietMoment.h"
#include "park/speech/DialogueBubbleController.h"
#include "park/speech/EmojiOwnerInfo.h"
#include "progression/quests/RoadToNextPark.h"

static const ContentKind<SLastStarFeast> sLastStarFeastKind;

// A park that was complete before it opened has had its feast.
Task<> SLastStarFeast::OnSystemEnable() {
    co_await Until{[this] { return _needs->mGame.StarsAmountInitialized.Get(); }};
    co_await Frames{1};
    _lifetime.Add(_needs->mGame.LevelCompleted.SubscribeChanges([this](bool isCompleted) {
        if (isCompleted) StartTask("feast", Celebrate());
    }));
}

// Once what the last star brings has been looked at, and the park can be seen again.
Task<> SLastStarFeast::Celebrate() {
    static constexpr double Calm = 1.5; // seconds
    co_await _needs->quietMoment.Lasting(Calm);
    StartTask("speech at the feast", Speak());
    for (int round = 0; round < _rounds; ++round) {
        _needs->mAudio.PlaySound(AudioEvent::ChallengeEventCompleted);
        Cheer();
        for (std::size_t i = 0; i < All<BuildingInfo>().Count(); ++i) {
            (*std::next(All<BuildingInfo>().begin(), static_cast<std::ptrdiff_t>(i)))->BuildingComponent->Celebrate();
            co_await Seconds{_secondsBetween};
        }
    }
}

void SLastStarFeast::Cheer() const {
    for (const VisitorInfo* visitor : All<VisitorInfo>())
        if (visitor->HappySlideEmojiInfo) visitor->HappySlideEmojiInfo->ShowEmoji.Raise(EmojiType::VerySatisfied);
}

Task<> SLastStarFeast::Speak() {
    if (All<PlayerInfo>().Count() == 0) co_return;
    const EmployeeInfo& player = *(*All<PlayerInfo>().begin())->EmployeeInfo;
    const std::array speech{_needs->texts.Get("AllStars"), _needs->roadToNextPark.Left()};
    for (const std::string& words : speech) {
        if (words.empty()) continue;
        co_await _needs->dialogueBubbleController.Say(
            *player.CharacterInfo->DialogueInfo, {.text = words, .type = DialogueBubbleType::Tutorial, .wrap = true},
            6);
    }
}
