#include "park/characters/CharacterTubeInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/characters/Tube.h"

static const ContentKind<CharacterTubeInfo> characterTubeInfoKind;

void CharacterTubeInfo::LeaveTube() {
    ::Tube* tube = Tube.Get();
    State.Set(CharacterTubeState::None);
    Tube.Set(nullptr);
    if (tube) tube->State.Set(TubeState::Dirty);
}

void CharacterTubeInfo::PoolReset() {
    LeaveTube(); // whoever goes home with one would take it out of the park for good
    LifetimeDisposables.Clear();
}

Task<> CharacterTubeInfo::OnInfoEnable() {
    ProcessingTube = false;
    co_return;
}
