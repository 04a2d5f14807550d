#include "economy/money/MoneyUI.h"

#include <algorithm>

#include "core/stats/ShownMoney.h"
#include "core/texts/DoubleConverter.h"
#include "core/texts/IntFormatted.h"
#include "economy/income/IncomeBoosts.h"
#include "economy/money/MoneyUIInfoPanel.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "ui/elements/CatchesRewards.h"
#include "ui/elements/CountsUp.h"

static const ContentKind<MoneyUI> moneyUIKind;

static constexpr float ShownFrom = 1.01f;

void MoneyUI::Enable() {
    const Reactive<double>& money = _needs->shownMoney.Amount();
    _counter->WriteBy([this](double amount) { ShowAmount(Text(amount)); });
    _lifetimeDisposable.Add(money.Subscribe([this](double now) { _counter->Set(now); }));
    _lifetimeDisposable.Add(money.SubscribeChanges([this](double) { AnimateUpdate(); }));
    _lifetimeDisposable.Add(
        _needs->incomeBoosts.IncomeMultiplier().Subscribe([this](float multiplier) { UpdateMultiplier(multiplier); }));
    if (_infoPanel) _lifetimeDisposable.Add(_infoPanelButton->Clicked.Subscribe([this] { _infoPanel->Open(); }));
}

std::string MoneyUI::Text(double money) {
    return DoubleConverter::ToPrettyString(money, {.showSmallAmounts = false, .floor = true});
}

// The panel is as long as the widest digits need: it doesn't tremble with each of them, and is alike in every window.
void MoneyUI::ShowAmount(const std::string& text) {
    const auto allAs = [&text](char digit) {
        std::string same = text;
        std::ranges::replace_if(
            same, [](char c) { return c >= '0' && c <= '9'; }, digit);
        return same;
    };
    if (std::string digits = allAs('0'); digits != _digits) {
        _digits = std::move(digits);
        _leastWidth = 0;
        for (char digit = '0'; digit <= '9'; ++digit) {
            UpdateLabel(allAs(digit));
            _leastWidth = std::max(_leastWidth, Label().PreferredWidth());
        }
    }
    UpdateLabel(text);
    Label().Owner().Find<Rect>()->SetWidth(std::max(_leastWidth, Label().PreferredWidth()));
}

// It is stamped on the counter, which lights up.
void MoneyUI::WelcomeBadge(Object& badge) const {
    static constexpr double Stamps = 0.35; // seconds
    Tweens& tweens = _needs->tweens;
    tweens.Kill(badge);
    tweens.Scale(badge, Vec3(1), Stamps).From(Vec3(0)).With({Ease::OutBack, 4});
    Owner().Find<CatchesRewards>()->Catch(true);
}

void MoneyUI::UpdateMultiplier(float multiplier) {
    _multiplier->SetText("x" + IntFormatted(multiplier));
    Object& badge = *_multiplier->Owner().Parent();
    badge.SetActive(multiplier > ShownFrom);
    const float before = std::exchange(_shownMultiplier, multiplier);
    if (before > 0 && multiplier > std::max(before, ShownFrom)) WelcomeBadge(badge);
}
