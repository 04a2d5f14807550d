#pragma once
#include "economy/counters/OnceTip.h"

class ShownMoney;

// Explains below the money the letters that nobody knows, as soon as it is counted in them.
class UnitsTip : public OnceTip {
public:
    using Super = OnceTip;
    static constexpr double FirstLetters = 1e15; // 1aa

    void Wake() override {} // a tap on the money says something else

private:
    const PrefKey<int>& WasSaid() const override;
    bool IsNeeded() const override;

    friend Container;
    struct Needs {
        const ShownMoney& shownMoney;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(UnitsTip, (OnceTip), ())
