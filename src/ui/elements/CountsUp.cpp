#include "ui/elements/CountsUp.h"

#include <cmath>
#include <utility>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"

static const ContentKind<CountsUp> countsUpKind;

void CountsUp::Set(double value) {
    if (std::exchange(_to, value) != value) _began = _needs->clock.UnscaledTime();
    if (_shownValue && value < *_shownValue) _shownValue = value;
    _write(value);
}

// As if it slowed down all the way. What comes meanwhile lengthens the way, but never stops the number.
void CountsUp::OnSight() {
    const double now = _needs->clock.UnscaledTime(), passed = now - std::exchange(_lookedAt, now);
    if (_shownValue == _to || !_write) return;
    const double left = _began + static_cast<double>(_time) - now;
    const bool hasLookedAway = passed > static_cast<double>(_time); // it doesn't rise before the player's eyes
    if (!_shownValue || hasLookedAway || left <= 0) return _write(_shownValue.emplace(_to));
    const double share = left / (left + passed);
    _write(_shownValue.emplace(std::lerp(_to, *_shownValue, share * share)));
}
