/*
 * Answers a press on something too dear with a shake and a tip that names the missing sum. The
 * price comes from the IPriced on the same object, the money from the park's stats. While the tip
 * is open, each change of money rewrites it, or puts it away once the price can be paid.
 */
#include "economy/buying/MissingMoneyTip.h"

#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "economy/buying/BuyButton.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "ui/elements/SpammedTip.h"
#include "ui/elements/TipController.h"

static const ContentKind<MissingMoneyTip> missingMoneyTipKind;

void MissingMoneyTip::Wake() {
    _lifetime.Add(Owner().Find<IPriced>()->Button().PointerDown.Subscribe([this] { Refuse(); }));
    _lifetime.Add(_needs->levelStats.Money.SubscribeChanges([this](double) { Follow(); }));
}

const Rect& MissingMoneyTip::SpawnPoint() const { return _below ? *_below : *Owner().Find<Rect>(); }

std::string MissingMoneyTip::Label() const {
    // A price of 120 with 45 in hand says 75. Callers make sure first that it is too dear.
    const double missing = Owner().Find<IPriced>()->Cost() - _needs->levelStats.Money.Get();
    return _needs->texts.Get("MoneyMissing", BuyButton::PriceText(missing));
}

void MissingMoneyTip::Refuse() {
    static constexpr Vec2 Sideways{18, 0}; // units
    // Taps during a shake are ignored, so that two shakes never move the same rect at once.
    if (!Owner().Find<IPriced>()->IsTooDear() || _shaking.IsPlaying()) return;
    auto& rect = *Owner().Find<Rect>();
    _shaking = _needs->tweens.Punch([&rect] { return rect.AnchoredPosition(); },
                                    [&rect](Vec2 place) { rect.SetAnchoredPosition(place); }, Sideways, 0.4, 8);
    _shaking.On(rect);
    _tip = Owner().FindAbove<TipController>()->Open(*this, false, _below ? TipDirection::Down : TipDirection::Up);
}

// Guests go on paying while it is read.
void MissingMoneyTip::Follow() {
    if (!_tip) return;
    if (Owner().Find<IPriced>()->IsTooDear())
        _tip->Say(Label());
    else
        _tip->ReturnToPool();
}
