/*
 * Links a character to its other parts, and readies it for the pool: idle, at no station, with its
 * bar hidden and its subscriptions dropped.
 */
#include "park/characters/CharacterInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterProgressBar.h"
#include "park/characters/WalkableInfo.h"
#include "park/speech/DialogueInfo.h"

static const ContentKind<CharacterInfo> characterInfoKind;

void CharacterInfo::Construct() {
    WalkableComponent = Owner().Find<WalkableInfo>();
    Animator = Owner().Find<CharacterAnimator>();
    ProgressBar = Owner().FindBelow<CharacterProgressBar>();
    DialogueInfo = Owner().Find<::DialogueInfo>();
}

void CharacterInfo::PoolReset() {
    CurrentStation = nullptr;
    State.Set(CharacterState::Idle);
    // Not every character has a bar, so the pointer may be null here.
    if (ProgressBar) ProgressBar->Hide();
    LifetimeDisposables.Clear();
}
