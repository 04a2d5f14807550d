#pragma once
#include <vector>

#include "core/systems/BaseSystem.h"
#include "engine/motion/ShownMotion.h"
#include "engine/scene/Math.h"
#include "park/characters/CharacterState.h"
#include "park/visitors/VisitorInfo.h"

class Clock;
class Footprints;
class MGame;
class MPool;
class PoolEffectsInfo;
class Tweens;
struct LevelStats;
struct PFXParams;

// Water and cheer round whoever slides: a trail, a splash, ripples, and a happy face.
class SPoolEffectsPlayer : public BaseSystem<VisitorInfo>, public ShownMotion {
public:
    float _visitorSlideEmojiDelay = 0.75f; // seconds from the start of a slide

    void Show(double) override;

private:
    struct Splash {
        double at; // game time
        const PFXParams* effect;
        Vec3 place, scale;
    };
    void OnInfoRegistered(VisitorInfo& visitor) override;
    void PlayEffects(VisitorInfo& visitor, PoolEffectsInfo& effects, CharacterTubeState state);
    void LeavePrints(const VisitorInfo& visitor, PoolEffectsInfo& effects) const;
    void OnFalling(VisitorInfo& visitor, PoolEffectsInfo& effects, StationType type, const PFXParams& splash,
                   float aboveWater);
    void AddSplash(const Splash& splash);

    friend Container;
    struct Needs {
        const Clock& clock;
        MPool& mPool;
        const MGame& mGame;
        const LevelStats& levelStats;
        Tweens& tweens;
        Footprints& footprints;
    };
    Given<Needs> _needs;
    std::vector<Ref<PoolEffectsInfo>> _sliding; // those whose trail nobody has seen yet
    std::vector<Splash> _splashes;              // that nobody has seen yet
};
