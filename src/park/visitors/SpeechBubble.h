#pragma once
#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"
#include "saves/StationType.h"

// The small bubble over a visitor's head with the icon of the station it wants.
class SpeechBubble : public Component {
public:
    void Show(StationType station);
    void Hide();

    // A dialogue takes its place; afterwards it shows what was wanted meanwhile.
    void Lock() { _isLocked = true; }
    void Unlock();

    const Reactive<StationType>& Shown() const { return _shown; } // Default: nothing

private:
    Reactive<StationType> _shown{StationType::Default};
    StationType _cachedStation = StationType::Default;
    bool _isLocked = false;
};
