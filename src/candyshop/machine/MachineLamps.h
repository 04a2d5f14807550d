#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/motion/ShownMotion.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class CandyMachineController;
class Clock;
class Model;
class ParticleSystem;

// The lamps on the claw machine: they take turns, and flash while it catches something.
class MachineLamps final : public Component, public ShownMotion {
public:
    CandyMachineController* _machine = nullptr;
    std::vector<Ref<Model>> _turns; // those that shine together
    std::vector<Ref<Model>> _halos; // what each of them throws round it
    ParticleSystem* _twinkles = nullptr;

    void Enable() override;
    void Disable() override { _lifetime.Clear(); }
    void Show(double time) override;

private:
    void Flash();

    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    double _flashesUntil = -1; // game time
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(MachineLamps, (), (_machine, _turns, _halos, _twinkles))
