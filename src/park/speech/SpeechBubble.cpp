/*
 * Keeps the station a bubble asks for and works out its size from the game time since the last
 * change, so no step has to be taken each frame. While the bubble is locked, Show and Hide only
 * write _cachedStation, and Unlock shows the station left there, if any.
 */
#include "park/speech/SpeechBubble.h"

#include <algorithm>
#include <utility>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Ease.h"

static const ContentKind<SpeechBubble> speechBubbleKind;

void SpeechBubble::Show(StationType station) {
    if (_isLocked) {
        _cachedStation = station;
        return;
    }
    // A bubble that is up keeps its station and does not start to grow again.
    if (IsShown()) return;
    _station = _icon = station;
    _changedAt = _needs->clock.GameTime();
}

void SpeechBubble::Hide() {
    if (_isLocked) {
        _cachedStation = StationType::Default;
        return;
    }
    if (!IsShown()) return;
    // Read before _station changes, as Size goes by IsShown. A bubble hidden while still growing
    // shrinks from the size it had.
    _sizeThen = Size();
    // _icon stays, so the shrinking bubble still has its picture.
    _station = StationType::Default;
    _changedAt = _needs->clock.GameTime();
}

float SpeechBubble::Size() const {
    // With _showDur at 0.25, 0.1 seconds give a part of 0.4, and from 0.25 seconds on it stays 1.
    const float since = static_cast<float>(_needs->clock.GameTime() - _changedAt),
                part = std::min(since / _showDur, 1.f);
    if (!IsShown()) return _sizeThen * (1 - Evaluate(BezierEase::OutQuad, part));
    return _maxScale * Evaluate(BezierEase::OutBack, part, 1, _showOvershoot);
}

void SpeechBubble::Unlock() {
    _isLocked = false;
    const StationType wanted = std::exchange(_cachedStation, StationType::Default);
    if (wanted != StationType::Default) Show(wanted);
}
