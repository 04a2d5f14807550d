/*
 * Joins an income element with a counting balance: enabling starts to follow the saved ice cream,
 * and UpdateAmount writes each number it is given into the label as plain digits.
 */
#pragma once
#include "economy/money/BalanceIncomeElement.h"
#include "ui/elements/CountingBalance.h"

class MHybridEvent;

// The ice cream that waits to be served.
class HybridEventBalanceLabel : public BalanceIncomeElement, public CountingBalance {
public:
    using Super = BalanceIncomeElement;
    void Enable() override;
    void Disable() override;

private:
    void UpdateAmount(int amount) override { UpdateLabel(std::to_string(amount)); }

    friend Container;
    struct Needs {
        MHybridEvent& mHybridEvent;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(HybridEventBalanceLabel, (BalanceIncomeElement), ())
