#pragma once
#include <atomic>

#include "engine/frame/Clock.h"

// The game's time, for the threads of the client: they may not ask its clock themselves.
class TimeProvider {
public:
    explicit TimeProvider(const Clock& clock) : _now(clock.Now()) {}
    void Follow(const Clock& clock) { _now = clock.Now(); } // on the game's thread
    Instant UtcNow() const { return _now; }

private:
    std::atomic<Instant> _now;
};
