#pragma once
#include "economy/money/BalanceIncomeElement.h"
#include "ui/elements/CountingBalance.h"

class GameStats;

// The player's gems.
class GemsUI : public BalanceIncomeElement, public CountingBalance {
public:
    using Super = BalanceIncomeElement;

    void Enable() override;
    void Disable() override;

private:
    void UpdateAmount(int amount) override { UpdateLabel(std::to_string(amount)); }

    friend Container;
    struct Needs {
        const GameStats& gameStats;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(GemsUI, (BalanceIncomeElement), ())
