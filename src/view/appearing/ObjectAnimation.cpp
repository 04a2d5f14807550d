/*
 * Brings the pieces of something that appears into sight. SetStartView readies a piece for its
 * turn and, where Play has to lead it back to a size or place, notes that, so it must run once
 * before Play. Play only sets things going and returns. FallWithBounce and ScaleUp both end in
 * Land.
 */
#include "view/appearing/ObjectAnimation.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Vectors.h"
#include "engine/world/models/Model.h"
#include "engine/world/particles/ParticleSystem.h"

static const EntryKind<ObjectAnimation, ObjectAnimation::AnimationClip, ObjectAnimation::FallWithBounce,
                       ObjectAnimation::MaterialFade, ObjectAnimation::Particles, ObjectAnimation::RotateWithBounce,
                       ObjectAnimation::ScaleUp>
    objectAnimationKinds;

// Squashed as it lands, and round again. The whole movement before it slows down towards this.
static void Land(Sequence movement, Tweens& tweens, Object& pivot, Vec3 size, Vec3 force, double seconds) {
    const double half = seconds / 2;
    // The force is added, not multiplied: with the default one a size of 1 goes to 1.06, 0.88,
    // 1.06 in the first half of the time and back in the second, and a size of 2 sinks by 0.12 as
    // well.
    const Vec3 squashed = size + force;
    movement.Append(tweens.Scale(pivot, Axis::Y, squashed.y, half))
        .Join(tweens.Scale(pivot, Axis::X, squashed.x, half).With(Ease::InQuad))
        .Join(tweens.Scale(pivot, Axis::Z, squashed.z, half).With(Ease::InQuad))
        .Append(tweens.Scale(pivot, Axis::X, size.x, half).With(Ease::InSine))
        .Join(tweens.Scale(pivot, Axis::Z, size.z, half).With(Ease::InSine))
        .Join(tweens.Scale(pivot, Axis::Y, size.y, half).With(Ease::InQuad))
        .With(Ease::OutSine)
        .On(pivot);
}

void ObjectAnimation::AnimationClip::CheckSettings(const ContentCheck& check) const {
    _animation->CheckState(check, _state, "/_state");
}
void ObjectAnimation::AnimationClip::Play(Tweens&) { _animation->Play(_state); }

void ObjectAnimation::FallWithBounce::SetStartView() {
    // Noted before the pivot shrinks; Play grows it back to this.
    _defaultScale = _pivot->LocalScale();
    _pivot->SetActive(false);
    _pivot->SetLocalPosition(_pivot->LocalPosition() + Vec3(0, _verticalOffset, 0));
    _pivot->SetLocalScale(_defaultScale * _startScale);
}
void ObjectAnimation::FallWithBounce::Play(Tweens& tweens) {
    const double growing = static_cast<double>(_scaleDuration), falling = static_cast<double>(_fallDuration);
    // Takes off again what SetStartView added: with the default offset a pivot placed at 2 waits
    // at 9.5 and falls to 2.
    const float ground = _pivot->LocalPosition().y - _verticalOffset;
    _pivot->SetActive(true);
    // With the defaults the fall begins after 0.044 s and ends at 0.294 s, later than the growing
    // at 0.22 s, so the squash follows the landing.
    Land(tweens.InOrder()
             .Append(tweens.Scale(*_pivot, _defaultScale, growing).With(Ease::OutSine))
             .Join(tweens.Move(*_pivot, Axis::Y, ground, falling).With(Ease::InSine).After(growing * 0.2)),
         tweens, *_pivot, _defaultScale, _punchForce, static_cast<double>(_punchDuration));
}

void ObjectAnimation::MaterialFade::SetStartView() {
    if (_type == Type::FadeIn) _model->Owner().SetActive(false);
}
void ObjectAnimation::MaterialFade::Play(Tweens& tweens) {
    // It starts from 1 - to: fading in goes from 0 to 1, fading out from 1 to 0, which leaves the
    // model active.
    const float to = _type == Type::FadeIn ? 1 : 0;
    _model->Owner().SetActive(true);
    tweens
        .Value(1 - to, to, static_cast<double>(_fadeDuration),
               [model = _model](float alpha) { model->finish.alpha = alpha; })
        .With(_fadeEase)
        .On(*_model);
}

void ObjectAnimation::Particles::SetStartView() {
    _particleSystem->Owner().SetPosition(_point->Position());
    _particleSystem->Stop();
}
void ObjectAnimation::Particles::Play(Tweens&) {
    // Set again, as the point may have moved since SetStartView.
    _particleSystem->Owner().SetPosition(_point->Position());
    _particleSystem->Play();
}

// The second turn is the first one reversed: 30 degrees there and 30 back, so it ends as it began.
void ObjectAnimation::RotateWithBounce::Play(Tweens& tweens) {
    tweens.InOrder()
        .Append(tweens.TurnBy(*_pivot, _angles, static_cast<double>(_inDuration)).With(_easeIn))
        .Append(tweens.TurnBy(*_pivot, -_angles, static_cast<double>(_outDuration)).With(_easeOut))
        .On(*_pivot);
}

void ObjectAnimation::ScaleUp::SetStartView() {
    _pivot->SetActive(false);
    _startPosition = _pivot->LocalPosition();
}
void ObjectAnimation::ScaleUp::Play(Tweens& tweens) {
    const double moving = static_cast<double>(_moveDuration), jumping = static_cast<double>(_jumpDuration);
    // The size is read before the scale goes to 0, or it would grow to nothing.
    const Vec3 from = _startPoint->Position(), size = _pivot->LocalScale();
    _pivot->SetActive(true);
    _pivot->SetPosition(With(from, {.y = _pivot->Position().y}));
    _pivot->SetLocalScale(Vec3(0));
    // It rises for the first half of the jump and falls for the second, while it slides along X
    // and Z. With the defaults it is at the top at 0.25 s and lands at 0.5 s; a longer
    // _moveDuration puts off the squash until the slide is over.
    Land(tweens.InOrder()
             .Insert(0, tweens.Move(*_pivot, Axis::X, _startPosition.x, moving).With(Ease::Linear))
             .Insert(0, tweens.Move(*_pivot, Axis::Z, _startPosition.z, moving).With(Ease::Linear))
             .Insert(0, tweens.Move(*_pivot, Axis::Y, _startPosition.y + _jumpHeight, jumping / 2).With(Ease::OutSine))
             .Insert(0, tweens.Scale(*_pivot, Axis::X, size.x, jumping).With(_xEase))
             .Insert(0, tweens.Scale(*_pivot, Axis::Y, size.y, jumping).With(_yEase))
             .Insert(0, tweens.Scale(*_pivot, Axis::Z, size.z, jumping).With(_zEase))
             .Insert(jumping / 2, tweens.Move(*_pivot, Axis::Y, _startPosition.y, jumping / 2).With(Ease::InSine)),
         tweens, *_pivot, size, _punchForce, static_cast<double>(_punchDuration));
}
