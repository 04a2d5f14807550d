#pragma once
#include <boost/describe.hpp>

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "park/stations/StationType.h"

class Tweens;

// The small bubble over a visitor's head with the icon of the station it wants. ParkMarks draws it as large as its
// object is.
class SpeechBubble : public Component {
public:
    using ListedAs = SpeechBubble; // those that show

    float _maxScale = 1;
    float _showDur = 0.25f, _showOvershoot = 2.2f; // seconds, and how far it swings beyond its size

    void Show(StationType station);
    void Hide();

    // A dialogue takes its place; afterwards it shows what was wanted meanwhile.
    void Lock() { _isLocked = true; }
    void Unlock();

    StationType Station() const { return _station; } // Default: none; the bubble may still be shrinking
    bool IsShown() const { return _station != StationType::Default; }
    StationType Icon() const { return _icon; }

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    StationType _station = StationType::Default, _icon = StationType::Default, _cachedStation = StationType::Default;
    bool _isLocked = false;
    Tween _growing;
};
BOOST_DESCRIBE_STRUCT(SpeechBubble, (), (_maxScale, _showDur, _showOvershoot))
