#pragma once
#include "engine/reactive/Signal.h"
#include "ui/hud/BalanceIncomeElement.h"

class GameStats;

// The player's gems.
class GemsUI : public BalanceIncomeElement {
public:
    using Super = BalanceIncomeElement;

    bool LockLabelUpdate = false; // while a reward counts up here

    void Construct(const GameStats& stats) { _stats = &stats; }
    static constexpr auto Inject = &GemsUI::Construct;
    void Enable() override;

    void UpdateBalance(int value) const;
    // Counts up from the balance before a reward with each share of it that lands, and shows the true one at the end.
    void UpdateBalance(int oldValue, const Signal<double>& onAdd, const Signal<>& finished) const;

private:
    const GameStats* _stats = nullptr;
};
BOOST_DESCRIBE_STRUCT(GemsUI, (BalanceIncomeElement), ())
