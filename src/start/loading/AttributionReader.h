#pragma once
#include <string>

#include "engine/frame/Task.h"
#include "engine/scene/Given.h"

class Clock;
class IAttributionService;
class PrefsManager;

// Learns once where the player heard of the game. The attribution service knows some seconds after the start; who found
// the game alone is believed at the second attempt.
class AttributionReader {
public:
    static constexpr double KnownAfter = 8; // seconds since loading began

    void Begin();  // with loading
    Task<> Read(); // takes no time when it isn't due any more

private:
    void Store(const std::string& network, const std::string& campaign, const std::string& creative);

    friend Container;
    struct Needs {
        IAttributionService& iAttributionService;
        PrefsManager& prefsManager;
        const Clock& clock;
    };
    Given<Needs> _needs;
    double _start = 0;
    int _attemptsBefore = 0;
    bool _isDue = false;
};
