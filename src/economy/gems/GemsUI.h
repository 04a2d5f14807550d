#pragma once
#include "economy/money/BalanceIncomeElement.h"
#include "ui/elements/CountingBalance.h"

class GameStats;

// The player's gems.
class GemsUI : public BalanceIncomeElement, public CountingBalance {
public:
    using Super = BalanceIncomeElement;

    void Construct(const GameStats& stats) { _stats = &stats; }
    static constexpr auto Inject = &GemsUI::Construct;
    void Enable() override;
    void Disable() override;

private:
    void UpdateAmount(int amount) override { UpdateLabel(std::to_string(amount)); }

    const GameStats* _stats = nullptr;
};
BOOST_DESCRIBE_STRUCT(GemsUI, (BalanceIncomeElement), ())
