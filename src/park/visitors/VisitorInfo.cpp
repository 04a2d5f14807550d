/*
 * Links a visitor to the other components of its object, sends it home early and makes it ready
 * for reuse by the pool.
 */
#include "park/visitors/VisitorInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/CharacterTubeInfo.h"
#include "park/speech/DialogueInfo.h"
#include "park/speech/EmojiOwnerInfo.h"
#include "park/speech/SpeechBubble.h"

static const ContentKind<VisitorInfo> visitorInfoKind;

void VisitorInfo::Construct() {
    CharacterInfo = Owner().Find<::CharacterInfo>();
    CharacterTubeInfo = Owner().Find<::CharacterTubeInfo>();
    HappySlideEmojiInfo = Owner().Find<EmojiOwnerInfo>();
    SpeechBubble = Owner().FindBelow<::SpeechBubble>();
}

void VisitorInfo::LeavePark(StationType from) {
    // The step must be set before the signal, as its handler searches the route from there and
    // finds nothing behind 999.
    CurrentChainStep = LeavingStep;
    CharacterInfo->MoveToNextStation.Raise(from);
}

Object* VisitorInfo::MoneyParticlePoint() const {
    const DialogueInfo* speaks = CharacterInfo->DialogueInfo;
    return speaks && speaks->DialoguePoint ? speaks->DialoguePoint : &Owner();
}

void VisitorInfo::PoolReset() {
    // The subscriptions go first, so those kept there don't hear the resets below.
    LifetimeDisposables.Clear();
    WantsToBeDestroyed = false;
    CurrentChainStep = -1;
    LevelChain = nullptr;
    CompletedWasCalled.Set(false);
    SpeechBubble->Unlock();
    SpeechBubble->Hide();
    SpeechBubble->SetAmount(-1);
}
