#pragma once
#include "ui/elements/CounterTip.h"

class PrefsManager;
class QuietMoment;
template <class T>
class PrefKey;

// Says by itself, once, what its counter counts: as soon as the player needs to know, in a moment in which nothing
// else lies over the park.
class OnceTip : public CounterTip {
public:
    using Super = CounterTip;
    void Enable() override;

protected:
    virtual const PrefKey<int>& WasSaid() const = 0;
    virtual bool IsNeeded() const { return true; } // while the counter can be seen

private:
    Task<> SayOnceQuiet();

    friend Container;
    struct Needs {
        const QuietMoment& quietMoment;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(OnceTip, (CounterTip), ())
