#include "ui/elements/CountsUp.h"

#include <algorithm>
#include <utility>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Ease.h"

static const ContentKind<CountsUp> countsUpKind;

void CountsUp::Set(double value) {
    if (value != _to) {
        _from = _shownValue.value_or(value);
        _to = value;
        _began = _needs->clock.UnscaledTime();
    }
    if (_shownValue && value < *_shownValue) _from = _shownValue.emplace(value);
    _write(value);
}

void CountsUp::OnSight() {
    const double now = _needs->clock.UnscaledTime(), passed = now - _began;
    const bool hasLookedAway = now - std::exchange(_lookedAt, now) > static_cast<double>(_time);
    if (_shownValue == _to || !_write) return;
    if (!_shownValue || hasLookedAway) _from = _to; // it doesn't rise before the player's eyes
    const auto part = static_cast<float>(std::min(passed / static_cast<double>(_time), 1.));
    _shownValue = part < 1 ? std::lerp(_from, _to, static_cast<double>(Evaluate(Ease::OutQuad, part))) : _to;
    _write(*_shownValue);
}
