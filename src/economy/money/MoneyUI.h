#pragma once
#include "economy/money/BalanceIncomeElement.h"

class Button;
class IncomeBoosts;
class MoneyUIInfoPanel;
class ShownMoney;

// The money of the park, and how many times as much of it comes in.
class MoneyUI : public BalanceIncomeElement {
public:
    using Super = BalanceIncomeElement;
    Ref<::Label> _multiplier;
    Ref<Button> _infoPanelButton;     // opens the list of boosts,
    Ref<MoneyUIInfoPanel> _infoPanel; // where there is one

    void Construct(const ShownMoney& money, const IncomeBoosts& boosts);
    static constexpr auto Inject = &MoneyUI::Construct;
    void Enable() override;

    static std::string Text(double money);

private:
    void ShowAmount(const std::string& text);
    void UpdateMultiplier(float multiplier) const;

    const ShownMoney* _money = nullptr;
    const IncomeBoosts* _boosts = nullptr;
    std::string _digits; // of the amount shown, all of them 0
    float _room = 0;     // that it has, in units
};
BOOST_DESCRIBE_STRUCT(MoneyUI, (BalanceIncomeElement), (_multiplier, _infoPanelButton, _infoPanel))
