#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "engine/motion/Curve.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"
#include "engine/world/models/Mesh.h"

class Figure;
class MVibration;
class Model;
class Templates;
class Tweens;

// How all buildings jump: assets/config/BuildingAnimator.json.
struct BuildingAnimatorConfig {
    Curve ScaleCurve;       // of how far a building is stretched already, from 0 to 1: what it is stretched by
    Curve Grows;            // how it only looks, by its height in units: the share of its size that it springs up by
    Curve Taller, Wider;    // by seconds: how much of that its height and width have grown
    Curve Flash, Glow, Rim; // its light, by seconds: how much of it that covers, how much brighter its own colours
                            // get, and how wide the line round it is, in units
    Color FlashColor{1}, GlowColor{1}, RimColor{1};
    std::vector<std::string> Filter; // parts with one of these in their names neither count nor flash
};
BOOST_DESCRIBE_STRUCT(BuildingAnimatorConfig, (),
                      (ScaleCurve, Grows, Taller, Wider, Flash, Glow, Rim, FlashColor, GlowColor, RimColor, Filter))

// Makes its building jump and flash when it is upgraded, standing on the middle of its ground.
class BuildingUpgradeAnimator : public Component {
public:
    float _targetScaleModifier = 0; // added to the height of the jump

    void Construct(Templates& templates);
    static constexpr auto Inject = &BuildingUpgradeAnimator::Construct;
    void Wake() override;

    void Play();        // jumps and flashes
    void AnimateJump(); // jumps only
    void Burst();       // only looks so: bounces higher than ever, and flashes
    float GetScale() const;

private:
    std::vector<Model*> Renderers() const; // what shows now
    void Bounce(float strength);           // 1: that of a tap
    void FindRiders(Mesh::Box building);   // which lies so in the world
    Tween Stretch(float from, float to, double seconds, Ease ease);
    void Flash();
    void Shine(float time); // seconds since it began to

    friend Container;
    struct Needs {
        MVibration& mVibration;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    BuildingAnimatorConfig _config;
    float _pivotHeight = 0, _toBuilding = 0; // world height of the point that stays, and from there to the building
    Tween _jump, _bounce, _light;
    float _bouncedFor = 0;        // seconds
    int _inARow = 0;              // jumps since the first one that an earlier one had not ended before
    std::vector<Ref<Model>> _lit; // by that light
    std::vector<Ref<Figure>> _riders;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(BuildingUpgradeAnimator, (), (_targetScaleModifier))
