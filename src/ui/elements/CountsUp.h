#pragma once
#include <boost/describe.hpp>
#include <functional>
#include <optional>

#include "engine/scene/Component.h"
#include "engine/widgets/UpdatedOnSight.h"

class Clock;

// Lets a number count up to its new value before the player's eyes. What is written has the new one at once, and counts
// only for who looks. What gets less is seen at once: nobody takes for his own what is spent.
class CountsUp : public Component, public UpdatedOnSight {
public:
    float _time = 0.3f; // seconds

    void WriteBy(std::function<void(double)> write) { _write = std::move(write); }
    void Set(double value);

    void Disable() override { _shownValue.reset(); }
    void OnSight() override;

private:
    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    std::function<void(double)> _write;
    std::optional<double> _shownValue;
    double _to = 0;
    double _began = 0, _lookedAt = 0; // unscaled time
};
BOOST_DESCRIBE_STRUCT(CountsUp, (), (_time))
