#pragma once
#include "park/buildings/marks/BuildingUI.h"

class MPool;
class PooledParticleSystem;
struct PoolPose;

// What a player taps once it stands, and the confetti and sparks over it.
class BuildingUpgradeUI : public BuildingUI {
public:
    using Super = BuildingUI;
    void Construct(Templates& templates);
    static constexpr auto Inject = &BuildingUpgradeUI::Construct;
    void Start() override;

private:
    void Celebrate();
    PoolPose Foot() const;
    UIBuildingWindow& TakeWindow(MUI& ui) const override;

    friend Container;
    struct Needs {
        MPool& mPool;
    };
    Given<Needs> _needs;
    TemplateOf<PooledParticleSystem> _confetti, _landing, _upgradeEffect; // once it stands, twice; each time it grows
};
BOOST_DESCRIBE_STRUCT(BuildingUpgradeUI, (BuildingUI), ())
