#include "events/icecream/stand/IceCreamSceneCharacter.h"

#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tweens.h"

static const ContentKind<IceCreamSceneCharacter> iceCreamSceneCharacterKind;

void IceCreamSceneCharacter::PlayReaction() {
    Tweens& tweens = _needs->tweens;
    Object& iceCream = *_iceCream;
    const double delay = static_cast<double>(_needs->random.Range("IceCreamGuests", 0, _mostDelay));
    const Sequence run = tweens.InOrder();
    run.Pause(delay).Call([this, &iceCream] {
        Owner().Find<Animator>()->Play("Eating");
        iceCream.SetLocalPosition(iceCream.Parent()->ToLocal(_spawnPoint->Position()));
        iceCream.SetLocalScale(Vec3(_iceCreamScale));
        iceCream.SetActive(true);
    });
    run.Append(tweens.Move(iceCream, Vec3(0), _dur).With(Ease::OutQuad));
    for (std::size_t i = 0; i < _bites.size(); ++i) {
        const float left = 1 - static_cast<float>(i + 1) / static_cast<float>(_bites.size());
        run.Insert(delay + static_cast<double>(_dur + _bites[i]),
                   tweens.Scale(iceCream, Vec3(_iceCreamScale * left), 0.12).With(Ease::OutQuad));
    }
    run.Call([this] { Eaten.Raise(); }).Pause(0.5).On(*this);
    _run = run;
}

void IceCreamSceneCharacter::Disable() {
    _run.Kill();
    _iceCream->SetActive(false);
}
