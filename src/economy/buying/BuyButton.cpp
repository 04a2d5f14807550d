/*
 * Shows a price, keeps the button grey while the money is short, and runs the given purchase on a
 * click. Opening stores the purchase and subscribes to money and clicks; closing drops these
 * subscriptions. A button locked with a word ignores opening and price updates until it is closed.
 */
#include "economy/buying/BuyButton.h"

#include "core/stats/LevelStats.h"
#include "core/texts/DoubleConverter.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "ui/elements/CountsUp.h"

static const ContentKind<BuyButton> buyButtonKind;
static const ContentKind<UnlockBuyButton> unlockBuyButtonKind;

void BuyButton::OnOpened(double cost, std::function<bool()> buy) {
    if (_saysWhy) return;
    _buy = std::move(buy);
    // Set before UpdateCost(), which already hands the counter its first price.
    if (_counter) _counter->WriteBy([this](double price) { ShowPrice(price); });
    UpdateCost(cost);
    _lifetimeDisposables.Add(_needs->levelStats.Money.Subscribe([this](double) { UpdateView(); }));
    Listen();
}

void BuyButton::Listen() {
    _lifetimeDisposables.Add(_button->Clicked.Subscribe([this] { OnClick(); }));
}

void BuyButton::OnClosed() {
    _saysWhy = false;
    _lifetimeDisposables.Clear();
}

void BuyButton::UpdateCost(double cost) {
    // Rounded as it is shown, so that the price on the button is also the one compared with the
    // money.
    _cost = DoubleConverter::GetRightRounded(cost);
    UpdateView();
}

bool BuyButton::EnoughMoney() const { return DoubleConverter::Covers(_needs->levelStats.Money.Get(), _cost); }

std::string BuyButton::PriceText(double cost) {
    return DoubleConverter::CutEmptyDecimalPart(
        DoubleConverter::ToPrettyString(DoubleConverter::GetRightRounded(cost)));
}

void BuyButton::UpdateView() {
    if (_saysWhy) return;
    _button->SetInteractable(EnoughMoney());
    if (_counter)
        _counter->Set(_cost);
    else
        ShowPrice(_cost);
}

void BuyButton::ShowPrice(double price) {
    if (_saysWhy) return;
    // Asks the real cost, not the price passing by: a counter on its way up from 0 must not say
    // that it is free.
    if (_cost > 0)
        UpdateText(PriceText(price), true);
    else
        UpdateText(_needs->texts.Get("Free"), false);
}

void BuyButton::UpdateText(const std::string& text, bool isAmount) {
    for (Label* label : _tmps) label->SetText(text);
    for (Object* object : _priceObjects) object->SetActive(isAmount);
}

void BuyButton::Lock(const std::string& text) {
    // Comes first because it resets _saysWhy, which is set right after.
    OnClosed();
    _saysWhy = true;
    _button->SetInteractable(false);
    UpdateText(text, false);
}

void BuyButton::OnClick() {
    // The purchase stands last because it takes the money: it runs only when the other conditions
    // hold.
    if (!_saysWhy && !_isLocked && EnoughMoney() && _buy()) Bought.Raise();
}

void UnlockBuyButton::Construct(QueuedEventsController& queue) {
    _lockableEntityMediator.emplace(
        queue, [this] { Lock(); }, [this] { Unlock(); });
    // The callbacks tell of changes to come; this covers an event that is already running.
    if (queue.IsCurrentEventGlobal()) Lock();
}
