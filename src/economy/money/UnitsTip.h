#pragma once
#include "ui/elements/CounterTip.h"

class MUI;
class PrefsManager;
class QueuedEventsController;
class ShownMoney;

// Explains below the money the letters that nobody knows, as soon as it is counted in them. Once.
class UnitsTip : public CounterTip {
public:
    using Super = CounterTip;
    static constexpr double FirstLetters = 1e15; // 1aa

    void Wake() override {} // a tap on the money says something else
    void Enable() override;

private:
    Task<> Explain();

    friend Container;
    struct Needs {
        const ShownMoney& shownMoney;
        const MUI& mUI;
        const QueuedEventsController& queuedEventsController;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(UnitsTip, (CounterTip), ())
