#pragma once
#include "ui/hud/BalanceIncomeElement.h"

class IncomeBoosts;
struct LevelStats;

// The money of the park, and how many times as much of it comes in.
class MoneyUI : public BalanceIncomeElement {
public:
    using Super = BalanceIncomeElement;
    Ref<::Label> _multiplier;

    void Construct(const LevelStats& levelStats, const IncomeBoosts& boosts);
    static constexpr auto Inject = &MoneyUI::Construct;
    void Enable() override;

    static std::string Text(double money);

private:
    void UpdateMultiplier(float multiplier) const;

    const LevelStats* _levelStats = nullptr;
    const IncomeBoosts* _boosts = nullptr;
};
BOOST_DESCRIBE_STRUCT(MoneyUI, (BalanceIncomeElement), (_multiplier))
