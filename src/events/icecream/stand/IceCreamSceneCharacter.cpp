#include "events/icecream/stand/IceCreamSceneCharacter.h"

#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tweens.h"
#include "engine/world/models/Figure.h"

static const ContentKind<IceCreamSceneCharacter> iceCreamSceneCharacterKind;

void IceCreamSceneCharacter::Enable() { Owner().Find<Animator>()->Set("IdleRandom", static_cast<float>(_randomValue)); }

// No two guests are as quick.
void IceCreamSceneCharacter::PlayReaction() {
    static constexpr const char* Rule = "IceCreamGuests";
    Tweens& tweens = _needs->tweens;
    Object& iceCream = *_iceCream;
    const double delay = static_cast<double>(_needs->random.Range(Rule, 0, _mostDelay));
    const float speed = _needs->random.Range(Rule, 0.9f, 1.15f);
    const auto lasts = [speed](float seconds) { return static_cast<double>(seconds / speed); };
    Owner().Find<Animator>()->Set("IceMultiplier", speed);

    const Sequence run = tweens.InOrder();
    run.Pause(delay)
        .Call([this] { StartAnimation(); })
        .Append(tweens.Move(iceCream, Vec3(0), lasts(_dur)).With(Ease::OutQuad))
        .Join(tweens.Turn(iceCream, Turned(_midRot), lasts(_dur)).With(Ease::OutQuad))
        .Call([this] { Receive(); })
        .Append(tweens.Turn(iceCream, Turned(_endRot), lasts(_dur1)).With(Ease::InOutSine));
    for (std::size_t i = 0; i < _bites.size(); ++i) {
        const float left = 1 - static_cast<float>(i + 1) / static_cast<float>(_bites.size());
        run.Insert(delay + lasts(_dur + _bites[i]),
                   tweens.Scale(iceCream, Vec3(_iceCreamScale * left), 0.12).With(Ease::OutQuad));
    }
    run.Call([this] { Eaten.Raise(); }).Pause(0.9).Call([this] { Owner().Find<Figure>()->Wear("Mood", {}); }).On(*this);
    _run = run;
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
    Owner().Find<Figure>()->Wear("Mood", {});
    _iceCream->SetActive(false);
}
