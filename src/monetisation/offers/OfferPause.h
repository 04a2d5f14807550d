#pragma once
#include "engine/scene/Given.h"

class Clock;
class Container;

// Between two windows that ask for money lies some time of play: none follows another by itself. Of those that the
// player opens, the next one keeps its distance, too.
class OfferPause {
public:
    static constexpr double Length = 300; // seconds

    void Begin();            // such a window closed
    void End() { _end = 0; } // for developers
    bool IsOver() const;

private:
    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    double _end = 0; // in unscaled time
};
