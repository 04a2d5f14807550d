#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "engine/scene/Container.h"

class BaseLevelUpgrade;
class BuildingComponent;
class MGame;
class MPool;
class PooledParticleSystem;
class Tweens;

// The park's answer to what was bought, once that can be seen again: each building that got better leaps, and golden
// light runs over it, one after the other. If it got ten times better, coins leap out of it, and from a hundred times
// on a whole fountain. For what makes the whole park better, all of its landmarks leap.
class UpgradeThanks {
public:
    void Construct(Templates& templates);
    static constexpr auto Inject = &UpgradeThanks::Construct;

    void ThankFor(const std::vector<const BaseLevelUpgrade*>& bought) const;

private:
    struct Better {
        BuildingComponent* building;
        float times; // at most, by one upgrade
    };
    std::vector<Better> BestOf(const std::vector<const BaseLevelUpgrade*>& bought) const;
    void Thank(const Better& better) const;

    friend Container;
    struct Needs {
        const MGame& mGame;
        MPool& mPool;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    TemplateOf<PooledParticleSystem> _coins, _fountain;
};
