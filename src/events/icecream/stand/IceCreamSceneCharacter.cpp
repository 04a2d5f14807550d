#include "events/icecream/stand/IceCreamSceneCharacter.h"

#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tweens.h"
#include "engine/world/models/Figure.h"

static const ContentKind<IceCreamSceneCharacter> iceCreamSceneCharacterKind;

void IceCreamSceneCharacter::Enable() {
    auto& animator = *Owner().Find<Animator>();
    animator.Set("IdleRandom", static_cast<float>(_randomValue));
    animator.Play("Idle");
    _stands = Owner().LocalRotation();
}

// No two guests are as quick. Who eats turns round, so that one sees the face.
void IceCreamSceneCharacter::PlayReaction() {
    static constexpr const char* Rule = "IceCreamGuests";
    Tweens& tweens = _needs->tweens;
    Object &iceCream = *_iceCream, &guest = Owner();
    _cheer.Kill();
    const double delay = static_cast<double>(_needs->random.Range(Rule, 0, _mostDelay));
    const float speed = _needs->random.Range(Rule, 0.9f, 1.15f);
    const auto lasts = [speed](float seconds) { return static_cast<double>(seconds / speed); };
    Owner().Find<Animator>()->Set("IceMultiplier", speed);

    const Sequence run = tweens.InOrder();
    run.Pause(delay)
        .Call([this] { StartAnimation(); })
        .Append(tweens.Move(iceCream, Vec3(0), lasts(_dur)).With(Ease::OutQuad))
        .Join(tweens.Turn(iceCream, Turned(_midRot), lasts(_dur)).With(Ease::OutQuad))
        .Join(tweens.Turn(guest, Turned(Vec3(0, 180, 0)), lasts(_dur)).With(Ease::OutQuad))
        .Call([this] { Receive(); })
        .Append(tweens.Turn(iceCream, Turned(_endRot), lasts(_dur1)).With(Ease::InOutSine));
    for (std::size_t i = 0; i < _bites.size(); ++i) {
        const float left = 1 - static_cast<float>(i + 1) / static_cast<float>(_bites.size());
        run.Insert(delay + lasts(_dur + _bites[i]),
                   tweens.Scale(iceCream, Vec3(_iceCreamScale * left), 0.12).With(Ease::OutQuad));
    }
    run.Call([this] { Eaten.Raise(); })
        .Pause(0.9)
        .Join(tweens.Turn(guest, _stands, 0.9).With(Ease::InOutQuad))
        .Call([this] { Owner().Find<Figure>()->Wear("Mood", {}); })
        .On(*this);
    _run = run;
}

// Its face stays in sight. They begin one after the other.
void IceCreamSceneCharacter::CheerFor(const Object& other) {
    if (IsBusy() || _cheer.IsPlaying()) return;
    const Vec3 way = other.LocalPosition() - Owner().LocalPosition() + Vec3(0, 0, -2.5f);
    Tweens& tweens = _needs->tweens;
    _cheer = tweens.InOrder()
                 .Pause(0.12 * _randomValue)
                 .Call([this] {
                     Owner().Find<Animator>()->Play("Cheering");
                     Owner().Find<Figure>()->Wear("Mood", _delight);
                 })
                 .Append(tweens.Turn(Owner(), LookingAlong(way), 0.25).With(Ease::OutQuad))
                 .Pause(1.5)
                 .Call([this] { Owner().Find<Figure>()->Wear("Mood", {}); })
                 .Append(tweens.Turn(Owner(), _stands, 0.5).With(Ease::InOutQuad))
                 .On(*this);
}

void IceCreamSceneCharacter::StartAnimation() const {
    Owner().Find<Animator>()->Play("Eating");
    _iceCream->SetLocalPosition(_iceCream->Parent()->ToLocal(_spawnPoint->Position()));
    _iceCream->SetLocalRotation(Turned(_startRot));
    _iceCream->SetLocalScale(Vec3(_iceCreamScale));
    _iceCream->SetActive(true);
    Served.Raise();
}

void IceCreamSceneCharacter::Receive() const {
    Owner().Find<Figure>()->Wear("Mood", _delight);
    Received.Raise();
}

void IceCreamSceneCharacter::Disable() {
    _run.Kill();
    _cheer.Kill();
    Owner().SetLocalRotation(_stands);
    Owner().Find<Figure>()->Wear("Mood", {});
    _iceCream->SetActive(false);
}
