#include "ui/elements/CountsUp.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Ease.h"

static const ContentKind<CountsUp> countsUpKind;

void CountsUp::Set(double value) {
    if (value != _to) {
        _from = _seen.value_or(value);
        _to = value;
        _began = _needs->clock.UnscaledTime();
    }
    _write(value);
}

void CountsUp::OnSight() {
    if (_seen == _to || !_write) return;
    if (!_seen) _from = _to; // it doesn't rise before the player's eyes
    const double passed = _needs->clock.UnscaledTime() - _began;
    const auto part = static_cast<float>(std::min(passed / static_cast<double>(_time), 1.));
    _seen = part < 1 ? std::lerp(_from, _to, static_cast<double>(Evaluate(Ease::OutQuad, part))) : _to;
    _write(*_seen);
}
