#pragma once
#include "engine/world/models/Mesh.h"
#include "park/buildings/marks/BuildingUI.h"

class Clock;
class MCamera;
class MPool;
class PooledParticleSystem;
class Tweens;
struct PoolPose;

// What a player taps once it stands, and the water, light, stars and confetti round it.
class BuildingUpgradeUI : public BuildingUI {
public:
    using Super = BuildingUI;
    void Construct(Templates& templates);
    static constexpr auto Inject = &BuildingUpgradeUI::Construct;
    void Start() override;

private:
    void Celebrate();
    void Burst();
    void Splash();
    void Show(TemplateOf<PooledParticleSystem> effect, const PoolPose& pose) const; // in the park's colours
    void TellLandmarks() const;
    PoolPose FootOf(const Mesh::Box& box) const;
    PoolPose BehindIt(const Mesh::Box& box) const;
    PoolPose BeforeIt(const Mesh::Box& box) const;
    UIBuildingWindow& TakeWindow(MUI& ui) const override;

    friend Container;
    struct Needs {
        MPool& mPool;
        const MCamera& mCamera;
        const Clock& clock;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    TemplateOf<PooledParticleSystem> _landing, _popper;       // once it stands
    TemplateOf<PooledParticleSystem> _splash, _light, _sweep; // as it grows
    double _splashedAt = -1e9;                                // in game time
};
BOOST_DESCRIBE_STRUCT(BuildingUpgradeUI, (BuildingUI), ())
