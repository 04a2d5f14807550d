#pragma once
#include <vector>

#include "engine/scene/Container.h"

class BaseLevelUpgrade;
class BuildingComponent;
class MGame;
class Tweens;

// The park's answer to what was bought, once that can be seen again: each building that got better leaps, and golden
// light runs over it, one after the other. For what makes the whole park better, all of its landmarks leap.
class UpgradeThanks {
public:
    void ThankFor(const std::vector<const BaseLevelUpgrade*>& bought) const;

private:
    std::vector<BuildingComponent*> BestOf(const std::vector<const BaseLevelUpgrade*>& bought) const;
    void Thank(const BuildingComponent& building) const;

    friend Container;
    struct Needs {
        const MGame& mGame;
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
