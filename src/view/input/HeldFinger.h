#pragma once
#include <optional>

// A finger that stays down on a button counts as one tap after the other. Times are unscaled.
class HeldFinger {
public:
    void Press(double now) { _nextAt = now + Begins; }
    void Release() { _nextAt.reset(); }
    bool Taps(double now) { // once each time
        if (!_nextAt || now < *_nextAt) return false;
        *_nextAt += Repeats;
        return true;
    }

private:
    static constexpr double Begins = 0.45, Repeats = 0.25; // seconds
    std::optional<double> _nextAt;
};
