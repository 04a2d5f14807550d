#include "park/characters/CharacterProgressBar.h"

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Tweens.h"

static const ContentKind<CharacterProgressBar> characterProgressBarKind;

float CharacterProgressBar::Percent() const {
    const double worked = _needs->clock.GameTime() - _began;
    return worked < _duration ? static_cast<float>(worked / _duration) : 1;
}

void CharacterProgressBar::SetProcessing(float duration) {
    _began = _needs->clock.GameTime();
    _duration = static_cast<double>(duration);
    _shrinking.Kill();
    _shrinking = _needs->tweens.Scale(Owner(), Vec3(0), 0.2).With(Ease::InSine).After(_duration).ForShow();
}

void CharacterProgressBar::Hide() {
    _shrinking.Kill();
    Owner().SetActive(false);
}
