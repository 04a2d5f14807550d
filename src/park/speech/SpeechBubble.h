#pragma once
#include <boost/describe.hpp>

#include "config/stations/StationType.h"
#include "engine/scene/Component.h"

class Clock;

// The small speech bubble over a visitor's head with the icon of the station it wants, for ParkMarks to draw.
class SpeechBubble : public Component {
public:
    using ListedAs = SpeechBubble;

    float _maxScale = 1;
    float _showDur = 0.25f, _showOvershoot = 2.2f; // seconds, and how far it swings beyond its size

    void Show(StationType station);
    void Hide();
    void SetAmount(int amount) { _amount = amount; } // of an order: so many are still to come

    // A dialogue takes its place; afterwards it shows what was wanted meanwhile.
    void Lock() { _isLocked = true; }
    void Unlock();

    StationType Station() const { return _station; } // Default: none; the bubble may still be shrinking
    bool IsShown() const { return _station != StationType::Default; }
    StationType Icon() const { return _icon; }
    int Amount() const { return _amount; } // -1: no order
    float Size() const;

private:
    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    StationType _station = StationType::Default, _icon = StationType::Default, _cachedStation = StationType::Default;
    bool _isLocked = false;
    int _amount = -1;
    double _changedAt = 0; // game time at which it was shown or hidden
    float _sizeThen = 0;
};
BOOST_DESCRIBE_STRUCT(SpeechBubble, (), (_maxScale, _showDur, _showOvershoot))
