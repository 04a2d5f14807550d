#include "park/tubes/CharacterTubeInfo.h"

#include "park/tubes/Tube.h"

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
