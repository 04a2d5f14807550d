/*
 * Sells something for the park's money and keeps its look in step with the balance. OnOpened sets
 * the cost and subscribes to money and clicks, and OnClosed drops both. A click takes the money
 * and then raises Bought, so the owner grants the goods. Lock replaces the price with a text and
 * stays in force until the next OnClosed.
 */
#include "economy/upgrades/BuyButton.h"

#include "core/texts/DoubleConverter.h"
#include "core/texts/Texts.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "saves/LevelStats.h"

void BuyButton::Construct(LevelStats& levelStats, Texts& texts) {
    _levelStats = &levelStats;
    _texts = &texts;
}

void BuyButton::OnOpened(double cost) {
    // Raised before the lock is checked, so a listener can still lock the button and stop the rest
    // of the opening. Subscriptions add up until OnClosed, which therefore belongs between two
    // openings.
    Opening.Raise();
    if (_locked.Get()) return;
    UpdateCost(cost);
    _lifetimeDisposables.Add(_levelStats->Money.Subscribe([this](double) { UpdateView(); }));
    Listen();
}

void BuyButton::Listen() {
    _lifetimeDisposables.Add(_button->Clicked.Subscribe([this] { OnClick(); }));
}

void BuyButton::OnClosed() {
    Closing.Raise();
    _locked.Set(false);
    _lifetimeDisposables.Clear();
}

void BuyButton::UpdateCost(double cost) {
    // Rounded once here, so the price shown, compared and taken rests on the same number.
    _cost = DoubleConverter::GetRightRounded(cost);
    UpdateView();
}

bool BuyButton::EnoughMoney() const { return _levelStats->Money.Get() >= _cost; }

void BuyButton::SetClickable(bool on) {
    _isClickable = on;
    UpdateView();
}

void BuyButton::UpdateView() {
    if (_locked.Get()) return;
    _button->SetInteractable(_isClickable && EnoughMoney());
    if (_cost > 0)
        UpdateText(DoubleConverter::CutEmptyDecimalPart(DoubleConverter::ToPrettyString(_cost)), true);
    else
        UpdateText(_texts->Get("Free"), false);
}

void BuyButton::UpdateText(const std::string& text, bool isAmount) {
    for (Label* label : _tmps) label->SetText(text);
    for (Object* object : _priceObjects) object->SetActive(isAmount);
}

void BuyButton::Lock(const std::string& text) {
    // OnClosed also resets the lock, so it has to come before the lock is set.
    OnClosed();
    _locked.Set(true);
    _button->SetInteractable(false);
    UpdateText(text, false);
}

void BuyButton::OnClick() {
    // Checked again at the click, whatever the button looked like.
    if (_locked.Get() || _isLocked || !_isClickable || !EnoughMoney()) return;
    _levelStats->Money.Notify(_levelStats->Money.Get() - _cost);
    // Listeners already find the balance reduced.
    Bought.Raise();
}

void UnlockBuyButton::Construct(QueuedEventsController& queue) {
    _lockableEntityMediator.emplace(queue, [this] { Lock(); }, [this] { Unlock(); });
    // An event may already be under way when the button is made.
    if (queue.IsCurrentEventGlobal()) Lock();
}
