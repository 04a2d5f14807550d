#pragma once
#include "core/systems/BaseSystem.h"
#include "park/characters/WalkableInfo.h"

// Tells when a walking character is close enough to its goal to turn to what it came for.
class SCharacterRotate : public BaseSystem<WalkableInfo> {
protected:
    void OnInfoRegistered(WalkableInfo& info) override;

private:
    static Task<> CharacterRotationCoroutine(Ref<WalkableInfo> walkable);
};
