#pragma once
#include <algorithm>
#include <optional>
#include <utility>

// A finger that stays down on a button counts as one tap after the other, and its end as none. Times are unscaled.
class HeldFinger {
public:
    struct Pace { // seconds
        double begins = 0.45, repeats = 0.25;
        double quicker = 1, quickest = 0; // each pause is that part of the one before, down to the quickest
    };
    HeldFinger() = default;
    explicit HeldFinger(const Pace& pace) : _pace(pace) {}

    void Press(double now) {
        _nextAt = now + _pace.begins;
        _pause = _pace.repeats;
        _hasTapped = false;
    }
    void Release() { _nextAt.reset(); }
    bool Taps(double now) { // once each time
        if (!_nextAt || now < *_nextAt) return false;
        _nextAt = now + _pause;
        _pause = std::max(_pause * _pace.quicker, _pace.quickest);
        return _hasTapped = true;
    }
    bool EndsInTap() { return !std::exchange(_hasTapped, false); } // asked where the button says that it was clicked

private:
    Pace _pace;
    std::optional<double> _nextAt;
    double _pause = 0;
    bool _hasTapped = false; // since it came down
};
