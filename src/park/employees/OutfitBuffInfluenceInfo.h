#pragma once
#include <optional>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"

class Random;
struct MetaBuffStats;
struct OutfitBuffStats;

// What the outfits of an employee add to what all outfits give everybody. Buffs add up: 1.2 and 1.1 make 1.3.
class OutfitBuffInfluenceInfo : public Component {
public:
    void Construct();
    static constexpr auto Inject = &OutfitBuffInfluenceInfo::Construct;

    const Reactive<float>& OutfitMotionSpeedMultiplier() const { return _motionSpeed->Value(); }
    float OutfitInstantServiceProbability() const;
    float OutfitServiceSpeedMultiplier() const;
    bool DrawInstantService() const; // by its outfits' chance, then by the cards'
    bool DrawAutoPush() const;

    // Fractions: 20 % on is 0.2, off again -0.2.
    void ApplyInstantBuff(float percentage) { _instantServiceBuffLocal += percentage; }
    void ApplyServiceSpeedBuff(float percentage) { _serviceSpeedBuffLocal += percentage; }
    void ApplyMoveSpeedBuff(float percentage) { _moveSpeedBuffLocal.Set(_moveSpeedBuffLocal.Get() + percentage); }
    void ApplySpeedUpProbabilityBuff(float percentage) { _speedUpProbabilityBuffLocal += percentage; }

private:
    friend Container;
    struct Needs {
        const OutfitBuffStats& outfitBuffStats;
        const MetaBuffStats& metaBuffStats;
        Random& random;
    };
    Given<Needs> _needs;
    float _instantServiceBuffLocal = 0, _serviceSpeedBuffLocal = 1, _speedUpProbabilityBuffLocal = 0;
    Reactive<float> _moveSpeedBuffLocal{1};
    std::optional<Derived<float>> _motionSpeed;
};
