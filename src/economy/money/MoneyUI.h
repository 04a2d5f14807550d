#pragma once
#include "economy/money/BalanceIncomeElement.h"

class Button;
class CountsUp;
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
    CountsUp* _counter = nullptr;     // of the amount

    void Enable() override;

    static std::string Text(double money);

private:
    void ShowAmount(const std::string& text);
    void UpdateMultiplier(float multiplier);
    void WelcomeBadge(Object& badge) const;

    friend Container;
    struct Needs {
        const ShownMoney& shownMoney;
        const IncomeBoosts& incomeBoosts;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    std::string _digits;   // of the amount shown, all of them 0
    float _leastWidth = 0; // units
    float _shownMultiplier = 0;
};
BOOST_DESCRIBE_STRUCT(MoneyUI, (BalanceIncomeElement), (_multiplier, _infoPanelButton, _infoPanel, _counter))
