/*
 * Shows one station until it is hidden and ignores other wishes meanwhile; under a lock, Show and
 * Hide change just the cached wish, which Unlock then passes on.
 */
#include "park/visitors/SpeechBubble.h"

#include <utility>

void SpeechBubble::Show(StationType station) {
    if (_isLocked)
        _cachedStation = station;
    else if (_shown.Get() == StationType::Default)
        _shown.Set(station);
}

void SpeechBubble::Hide() {
    if (_isLocked)
        _cachedStation = StationType::Default;
    else
        _shown.Set(StationType::Default);
}

void SpeechBubble::Unlock() {
    _isLocked = false;
    const StationType wanted = std::exchange(_cachedStation, StationType::Default);
    if (wanted != StationType::Default) Show(wanted);
}
