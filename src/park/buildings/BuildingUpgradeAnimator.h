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
    Curve Leaps;            // how it only looks, by its height in units: so many units it leaps up
    Curve Nears;            // by its height, too: the share of its size that it is larger up there
    Curve Grows;            // and the one that it stretches by
    Curve Up;               // by seconds: how much of its leap it has risen
    Curve Taller, Wider;    // by seconds: how much of that share its height and width have grown
    float Leans = 0;        // degrees that it leans over in the air, now to one side, then to the other
    Curve Flash, Glow, Rim; // its light, by seconds: how much of it that covers, how much brighter its own colours
                            // get, and how wide the line round it is, in units
    Color FlashColor{1}, GlowColor{1}, RimColor{1};
    std::vector<std::string> Filter; // parts with one of these in their names neither count nor flash
};
BOOST_DESCRIBE_STRUCT(BuildingAnimatorConfig, (),
                      (ScaleCurve, Leaps, Nears, Grows, Up, Taller, Wider, Leans, Flash, Glow, Rim, FlashColor,
                       GlowColor, RimColor, Filter))

// Makes its building jump and flash when it is upgraded. For an upgrade of the park golden light runs over it, too.
class BuildingUpgradeAnimator : public Component {
public:
    float _targetScaleModifier = 0; // added to the height of the jump

    bool isUnderWindow = false; // its own one: then it doesn't leap up, but out towards the player

    void Construct(Templates& templates);
    static constexpr auto Inject = &BuildingUpgradeAnimator::Construct;
    void Wake() override;

    void Play();                       // jumps and flashes
    void AnimateJump();                // jumps only
    void Burst(float strength = 1.6f); // only looks so: leaps, 1: as high as at a tap, and flashes
    float GetScale() const;

private:
    struct Pose {       // how it looks
        Vec3 size{1};   // times its own
        Vec3 place{0};  // off its own, in the world
        float lean = 0; // degrees, to the player's left
    };
    std::vector<Model*> Renderers() const; // what shows now
    void Bounce(float strength);           // 1: that of a tap
    Pose PoseAt(float time, float strength, float height) const;
    void FindRiders(Mesh::Box building); // which lies so in the world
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
    float _bouncedFor = 0; // seconds
    Pose _pose;
    float _side = 1;              // to which it leans: -1 or 1
    int _inARow = 0;              // jumps since the first one that an earlier one had not ended before
    std::vector<Ref<Model>> _lit; // by that light
    std::vector<Ref<Figure>> _riders;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(BuildingUpgradeAnimator, (), (_targetScaleModifier))
