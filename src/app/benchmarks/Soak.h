#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "app/benchmarks/GrownPark.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Math.h"

class VisitorInfo;

// A soak test: lets a grown park run for hours, at both speeds and with more and more guests, and finds what gets stuck
// or grows without end. It can be interrupted all the time: paused, killed, started again.
class Soak {
public:
    Soak(std::uint64_t seed, bool isInterrupted, int levelNumber = 0)
        : _isSweetBay(levelNumber == GrownPark::SweetBay),
          _park(seed, _isSweetBay ? 0 : FirstVisitors, levelNumber), // the bay has no room for more than its own
          _isInterrupted(isInterrupted) {}

    std::vector<std::string> Run(double hours); // what went wrong

private:
    static constexpr int FirstVisitors = 40, LaterVisitors = 15, TimesMore = 4;
    struct Place {
        Vec3 at{0};
        double since = 0; // game time
    };
    struct Size {
        std::size_t objects = 0;
        double megabytes = 0;
    };

    void Pass(double seconds);
    void Watch();
    void Interrupt();
    void CheckServices();
    void CheckVisitors();
    void CheckSize(const Size& before);
    Size Measure() const;
    void Complain(const std::string& about);

    const bool _isSweetBay;
    GrownPark _park;
    bool _isInterrupted;
    std::map<std::string, int> _served; // since the last check, by building
    std::map<const VisitorInfo*, Place> _visitors;
    std::vector<std::string> _complaints;
    Subscriptions _watching;
};
