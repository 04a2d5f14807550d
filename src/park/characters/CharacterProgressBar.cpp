#include "park/characters/CharacterProgressBar.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"

static const ContentKind<CharacterProgressBar> characterProgressBarKind;

void CharacterProgressBar::SetProcessing(float duration) {
    _filling.Kill();
    _filling =
        _needs->tweens.InOrder()
            .Append(_needs->tweens.Value(0, 1, static_cast<double>(duration), [this](float part) { _percent = part; })
                        .With(Ease::Linear))
            .Append(_needs->tweens.Scale(Owner(), Vec3(0), 0.2).With(Ease::InSine))
            .On(*this);
}

void CharacterProgressBar::Hide() {
    _filling.Kill();
    Owner().SetActive(false);
}

void CharacterProgressBar::LateUpdate() {
    static const Quat ToCamera = Turned({45, 0, 0});
    if (!_filling.IsPlaying()) return;
    const Quat person = Owner().Parent()->Rotation();
    if (person != std::exchange(_person, person)) Owner().SetRotation(ToCamera);
}
