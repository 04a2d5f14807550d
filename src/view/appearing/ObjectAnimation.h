#pragma once
#include <boost/describe.hpp>
#include <memory>

#include "engine/content/Read.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Object.h"

class Animator;
class Model;
class ParticleSystem;
class Tweens;

// One piece of something that appears, and how it comes into sight.
struct ObjectAnimation {
    float JoinInterval = 0; // seconds from the start of the piece before it

    virtual ~ObjectAnimation() = default;
    virtual void SetStartView() = 0; // until its turn comes
    virtual void Play(Tweens& tweens) = 0;

    struct AnimationClip;
    struct FallWithBounce;
    struct MaterialFade;
    struct Particles;
    struct RotateWithBounce;
    struct ScaleUp;
};

struct ObjectAnimation::AnimationClip : ObjectAnimation {
    Ref<Animator> _animation;
    std::string _state; // that it plays

    void CheckSettings(const ContentCheck& check) const;
    void SetStartView() override {}
    void Play(Tweens&) override;
};

// Drops in from above and is squashed as it lands.
struct ObjectAnimation::FallWithBounce : ObjectAnimation {
    Ref<Object> _pivot;
    float _verticalOffset = 7.5f;
    float _startScale = 0.11f;
    float _scaleDuration = 0.22f, _fallDuration = 0.25f, _punchDuration = 0.22f; // seconds
    Vec3 _punchForce{0.06f, -0.12f, 0.06f}; // by how much it is squashed: what stands on it must not come off

    void SetStartView() override;
    void Play(Tweens& tweens) override;

private:
    Vec3 _defaultScale{1};
};

struct ObjectAnimation::MaterialFade : ObjectAnimation {
    enum class Type { FadeIn = 0, FadeOut = 1 };
    BOOST_DESCRIBE_NESTED_ENUM(Type, FadeIn, FadeOut)

    Ref<Model> _model;
    Type _type = Type::FadeIn;
    float _fadeDuration = 0.5f; // seconds
    BezierEase _fadeEase = BezierEase::Linear;

    void SetStartView() override;
    void Play(Tweens& tweens) override;
};

struct ObjectAnimation::Particles : ObjectAnimation {
    Ref<ParticleSystem> _particleSystem;
    Ref<Object> _point;

    void SetStartView() override;
    void Play(Tweens&) override;
};

// Turns away and back again.
struct ObjectAnimation::RotateWithBounce : ObjectAnimation {
    Ref<Object> _pivot;
    Vec3 _angles{0};                               // degrees
    float _inDuration = 0.2f, _outDuration = 0.2f; // seconds
    BezierEase _easeIn = BezierEase::OutQuad, _easeOut = BezierEase::OutQuad;

    void SetStartView() override {}
    void Play(Tweens& tweens) override;
};

// Grows out of a point and hops to its place.
struct ObjectAnimation::ScaleUp : ObjectAnimation {
    Ref<Object> _pivot, _startPoint;
    float _moveDuration = 0.5f;
    float _jumpHeight = 6;
    float _jumpDuration = 0.5f, _punchDuration = 0.22f;
    Vec3 _punchForce{0.06f, -0.12f, 0.06f};
    BezierEase _xEase = BezierEase::OutQuad, _yEase = BezierEase::OutQuad, _zEase = BezierEase::OutQuad;

    void SetStartView() override;
    void Play(Tweens& tweens) override;

private:
    Vec3 _startPosition{0};
};

BOOST_DESCRIBE_STRUCT(ObjectAnimation, (), (JoinInterval))
BOOST_DESCRIBE_STRUCT(ObjectAnimation::AnimationClip, (ObjectAnimation), (_animation, _state))
BOOST_DESCRIBE_STRUCT(ObjectAnimation::FallWithBounce, (ObjectAnimation),
                      (_pivot, _verticalOffset, _startScale, _scaleDuration, _fallDuration, _punchDuration,
                       _punchForce))
BOOST_DESCRIBE_STRUCT(ObjectAnimation::MaterialFade, (ObjectAnimation), (_model, _type, _fadeDuration, _fadeEase))
BOOST_DESCRIBE_STRUCT(ObjectAnimation::Particles, (ObjectAnimation), (_particleSystem, _point))
BOOST_DESCRIBE_STRUCT(ObjectAnimation::RotateWithBounce, (ObjectAnimation),
                      (_pivot, _angles, _inDuration, _outDuration, _easeIn, _easeOut))
BOOST_DESCRIBE_STRUCT(ObjectAnimation::ScaleUp, (ObjectAnimation),
                      (_pivot, _startPoint, _moveDuration, _jumpHeight, _jumpDuration, _punchDuration, _punchForce,
                       _xEase, _yEase, _zEase))
