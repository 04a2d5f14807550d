#pragma once
#include "economy/money/BalanceIncomeElement.h"

class GameStats;

// The player's sand dollars: InvestCoins, as the code calls them.
class InvestCoinsUI : public BalanceIncomeElement {
public:
    using Super = BalanceIncomeElement;
    void Enable() override;

private:
    friend Container;
    struct Needs {
        const GameStats& gameStats;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(InvestCoinsUI, (BalanceIncomeElement), ())
