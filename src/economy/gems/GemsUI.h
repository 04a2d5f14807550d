#pragma once
#include "economy/money/BalanceIncomeElement.h"
#include "ui/elements/CountingBalance.h"

class GameStats;
class MBoosters;

// The player's gems.
class GemsUI : public BalanceIncomeElement, public CountingBalance {
public:
    using Super = BalanceIncomeElement;
    Ref<Object> _x2label; // gems that are won count twice

    void Enable() override;
    void Disable() override;

private:
    void UpdateAmount(int amount) override;

    friend Container;
    struct Needs {
        const GameStats& gameStats;
        MBoosters& mBoosters;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(GemsUI, (BalanceIncomeElement), (_x2label))
