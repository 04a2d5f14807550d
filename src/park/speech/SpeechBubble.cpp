#include "park/speech/SpeechBubble.h"

#include <utility>

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"

static const ContentKind<SpeechBubble> speechBubbleKind;

void SpeechBubble::Show(StationType station) {
    if (_isLocked) {
        _cachedStation = station;
        return;
    }
    if (IsShown()) return;
    _station = _icon = station;
    Owner().SetActive(true);
    _growing.Kill();
    _growing = _needs->tweens.Scale(Owner(), Vec3(_maxScale), static_cast<double>(_showDur))
                   .From(Vec3(0))
                   .With({Ease::OutBack, _showOvershoot})
                   .ForShow();
}

void SpeechBubble::Hide() {
    if (_isLocked) {
        _cachedStation = StationType::Default;
        return;
    }
    if (!IsShown()) return;
    _station = StationType::Default;
    _growing.Kill();
    _growing = _needs->tweens.Scale(Owner(), Vec3(0), static_cast<double>(_showDur)).ForShow().Then([this] {
        Owner().SetActive(false);
    });
}

void SpeechBubble::Unlock() {
    _isLocked = false;
    const StationType wanted = std::exchange(_cachedStation, StationType::Default);
    if (wanted != StationType::Default) Show(wanted);
}
