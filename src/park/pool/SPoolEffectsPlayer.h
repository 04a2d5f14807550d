#pragma once
#include "core/systems/BaseSystem.h"
#include "park/characters/CharacterState.h"
#include "park/visitors/VisitorInfo.h"

class Footprints;
class MGame;
class MPool;
class PoolEffectsInfo;
class Tweens;
struct LevelStats;
struct PFXParams;

// Water and cheer round whoever slides: a trail, a splash, ripples, and a happy face.
class SPoolEffectsPlayer : public BaseSystem<VisitorInfo> {
public:
    float _visitorSlideEmojiDelay = 0.75f; // seconds from the start of a slide

private:
    void OnInfoRegistered(VisitorInfo& visitor) override;
    void PlayEffects(VisitorInfo& visitor, PoolEffectsInfo& effects, CharacterTubeState state) const;
    void LeavePrints(const VisitorInfo& visitor, PoolEffectsInfo& effects) const;
    void OnFalling(VisitorInfo& visitor, PoolEffectsInfo& effects, StationType type, const PFXParams& splash,
                   float aboveWater) const;

    friend Container;
    struct Needs {
        MPool& mPool;
        const MGame& mGame;
        const LevelStats& levelStats;
        Tweens& tweens;
        Footprints& footprints;
    };
    Given<Needs> _needs;
};
