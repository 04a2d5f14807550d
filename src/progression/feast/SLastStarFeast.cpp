/*
 * Waits until the stars are counted, then starts a feast whenever the level turns complete: each
 * round plays a sound, lets the visitors cheer and goes through the buildings one by one.
 */
#include "progression/feast/SLastStarFeast.h"

#include "core/audio/MAudio.h"
#include "engine/content/ContentKind.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/MGame.h"
#include "park/speech/EmojiOwnerInfo.h"

static const ContentKind<SLastStarFeast> sLastStarFeastKind;

// A park that was complete before it opened has had its feast.
Task<> SLastStarFeast::OnSystemEnable() {
    co_await Until{[this] { return _needs->mGame.StarsAmountInitialized.Get(); }};
    // The subscription comes after the stars have settled, as loading a finished park would
    // otherwise look like a completion.
    co_await Frames{1};
    _lifetime.Add(_needs->mGame.LevelCompleted.SubscribeChanges([this](bool isCompleted) {
        if (isCompleted) StartTask("feast", Celebrate());
    }));
}

Task<> SLastStarFeast::Celebrate() {
    for (int round = 0; round < _rounds; ++round) {
        _needs->mAudio.PlaySound(AudioEvent::ChallengeEventCompleted);
        Cheer();
        // Each step looks the building up anew, since buildings may come or go during the wait and
        // an iterator kept across it could be invalid. Ten buildings take 3 seconds a round, 18 in
        // all.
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
