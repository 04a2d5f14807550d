#include "ui/elements/Parallax.h"

#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/widgets/Rect.h"

static const ContentKind<Parallax> parallaxKind;

void Parallax::Enable() {
    _time = 0;
    _positions.clear();
    for (const Rect* element : _elements) _positions.push_back(element->AnchoredPosition());
}

void Parallax::Show(Quat turn, Vec2 shift) {
    Owner().SetLocalRotation(turn);
    for (std::size_t i = 0; i < _positions.size(); ++i)
        if (_elements[i]) _elements[i]->SetAnchoredPosition(_positions[i] + shift);
}

void Parallax::Update() {
    _time += _needs->clock.DeltaTime();
    const float right = std::cos(_time * _speed), up = std::sin(_time * _speed);
    Show(Turned({_angle * up, _angle * right, 0}), {-_amountX * right, -_amountY * up});
}

void Parallax::Disable() { Show(Quat(1, 0, 0, 0), Vec2(0)); }
