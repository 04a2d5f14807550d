#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

class Tweens;

// The bar over a character at work. It stays turned to the camera.
class CharacterProgressBar : public Component {
public:
    void Construct(Tweens& tweens) { _tweens = &tweens; }
    static constexpr auto Inject = &CharacterProgressBar::Construct;

    float Percent() const { return _percent; } // how full it is, from 0 to 1
    void SetProcessing(float duration);        // fills in so many seconds, then shrinks away
    void Hide();

    void LateUpdate() override;

private:
    Tweens* _tweens = nullptr;
    Tween _filling;
    float _percent = 0;
};
