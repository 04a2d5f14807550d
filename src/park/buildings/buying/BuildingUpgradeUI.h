#pragma once
#include "engine/world/models/Mesh.h"
#include "park/buildings/marks/BuildingUI.h"

class MCamera;
class MPool;
class PooledParticleSystem;
struct PoolPose;

// What a player taps once it stands, and the confetti and light round it.
class BuildingUpgradeUI : public BuildingUI {
public:
    using Super = BuildingUI;
    void Construct(Templates& templates);
    static constexpr auto Inject = &BuildingUpgradeUI::Construct;
    void Start() override;

private:
    void Celebrate();
    PoolPose FootOf(const Mesh::Box& box) const;
    Vec3 WayBehind(const Mesh::Box& box) const;
    UIBuildingWindow& TakeWindow(MUI& ui) const override;

    friend Container;
    struct Needs {
        MPool& mPool;
        const MCamera& mCamera;
    };
    Given<Needs> _needs;
    TemplateOf<PooledParticleSystem> _landing, _popper;     // once it stands
    TemplateOf<PooledParticleSystem> _upgradeEffect, _rays; // each time it grows
};
BOOST_DESCRIBE_STRUCT(BuildingUpgradeUI, (BuildingUI), ())
