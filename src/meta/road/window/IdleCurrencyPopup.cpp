/*
 * Runs the window of the bucket: it keeps labels, bar and buttons in step with the balance while
 * open, and empties the bucket in one of three ways. OnOpened fills in what stays the same,
 * SubscribeEvents ties the rest to its values, and changes of the amount, the capacity or the gems
 * all meet in UpdateAmount. The three buttons lead to Collect, each with its own source, and
 * Collect ends in ClosePopup whether or not anything was collected.
 */
#include "meta/road/window/IdleCurrencyPopup.h"

#include <algorithm>
#include <utility>

#include "core/audio/MAudio.h"
#include "core/stats/GameStats.h"
#include "core/texts/DoubleConverter.h"
#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "meta/running/IdleCurrencyBalance.h"
#include "meta/running/IdleCurrencyController.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "rewards/meta/MetaRewards.h"

static const ContentKind<IdleCurrencyPopup> idleCurrencyPopupKind;

// Collect compares this text with "0", so it depends on how nothing is written here.
static std::string Shown(double amount) { return DoubleConverter::ToPrettyString(amount, {.showSmallAmounts = false}); }

void IdleCurrencyPopup::OnOpened() {
    Window::OnOpened();
    _popupOpener.OpenAnimation(Moving(), Owner());
    _hardCurrencyPriceLabel->SetText(std::to_string(IdleCurrencyController::HardCurrencyAmount));
    // Collect passes on only the source, neither this 3 nor the 2 below.
    _hardCurrencyDescriptionLabel->SetText(_needs->texts.Get("get_x_idle_key", 3));
    _rewardedButton->SetMultiplier(2);
    _rewardedButton->Initialize([this] { Collect(InvestCoinSource::popup_rewarded); });
    // Starting from true, the next UpdateAmount locks the ad button if there is too little, and
    // otherwise leaves it alone.
    _isWorthMore = true; // until the amount is looked at
    _rewardedButton->PingAdViewInteraction(false);
}

void IdleCurrencyPopup::SubscribeEvents() {
    const IdleCurrencyBalance& balance = _needs->idleCurrencyBalance;
    const auto showPerHour = [](const Ref<Label>& label) {
        return [label](double income) { label->SetText(IdleCurrencyBalance::PerHour(income)); };
    };
    _openedDisposable.Add(balance.IncomePerSecond().Subscribe(showPerHour(_currentIncomeLabel)));
    _openedDisposable.Add(balance.NextIncomePerSecond().Subscribe(showPerHour(_nextIncomeLabel)));
    _openedDisposable.Add(balance.MaxDuration().Subscribe(
        [this](float most) { _maxTimeLabel->SetText(_needs->texts.Get("Max {0}", FormatTimeEV4Max2(most))); }));
    _openedDisposable.Add(_needs->idleCurrencyController.IdleCurrency().Subscribe([this](double) { UpdateAmount(); }));
    _openedDisposable.Add(balance.MaxStorageCapacity().SubscribeChanges([this](double) { UpdateAmount(); }));
    _openedDisposable.Add(_needs->gameStats.HardBalance().SubscribeChanges([this](int) { UpdateAmount(); }));
    _openedDisposable.Add(_collectButton->Clicked.Subscribe([this] { Collect(InvestCoinSource::popup_closing); }));
    _openedDisposable.Add(_hardCurrencyButton->Clicked.Subscribe([this] { Collect(InvestCoinSource::popup_gems); }));
    StartRoutine("the bucket's time", CountTime());
}

// Reads no clock: it takes the filled part of the longest time as the time gone by, then adds one
// each second. Half full with a limit of 7200 starts at 3600. The text stops at the limit, though
// the loop goes on, and the limit is read anew each round.
Task<> IdleCurrencyPopup::CountTime() {
    const Reactive<float>& most = _needs->idleCurrencyBalance.MaxDuration();
    for (float elapsed = BarPercentage() * most.Get();; ++elapsed) {
        _timeLabel->SetText(FormatTimeEV4Max2(std::min(elapsed, most.Get())));
        co_await UnscaledSeconds{1};
    }
}

// Kept within 0 and 1, so an amount above the capacity counts as full.
float IdleCurrencyPopup::BarPercentage() const {
    const double amount = _needs->idleCurrencyController.IdleCurrency().Get();
    return static_cast<float>(std::clamp(amount / _needs->idleCurrencyBalance.MaxStorageCapacity().Get(), 0., 1.));
}

void IdleCurrencyPopup::UpdateAmount() {
    const double amount = _needs->idleCurrencyController.IdleCurrency().Get();
    const float part = BarPercentage();
    _savedAmountLabel->SetText(Shown(amount));
    _barFilling->_fill = part;
    // Places are measured from the middle of the bar. With a width of 400 and an offset of 90 the
    // bubble stays within -110 and 110, so a full bar puts it at 110 and not at 200. The width
    // must be at least twice the offset, or the bounds of the clamp would cross.
    const float width = _barFilling->Owner().Find<Rect>()->Size().x, most = width / 2 - _offset;
    _timeBubble->SetAnchoredPosition(
        {std::clamp(width * (part - 0.5f), -most, most), _timeBubble->AnchoredPosition().y});
    const bool isWorthMore = amount >= IdleCurrencyController::LeastForGems;
    // Gems need both a large enough amount and the price in hand; the ad button goes by the amount
    // alone.
    _hardCurrencyButton->SetInteractable(isWorthMore && _needs->gameStats.HardBalance().Get() >=
                                                            IdleCurrencyController::HardCurrencyAmount);
    if (isWorthMore == std::exchange(_isWorthMore, isWorthMore)) return; // it stays locked while somebody pays
    isWorthMore ? _rewardedButton->UnlockButton() : _rewardedButton->LockButtons();
}

void IdleCurrencyPopup::Collect(InvestCoinSource source) {
    // Read before collecting, because it asks about the amount that is about to be taken.
    const bool isSeen = Shown(_needs->idleCurrencyController.IdleCurrency().Get()) != "0"; // else no coin flies
    if (_needs->idleCurrencyController.CollectAllIdleCurrency(source, &_coins->Owner())) {
        _needs->mAudio.PlaySound(AudioEvent::GetIdleRewards);
        if (isSeen) Collected.Raise(_coins->MiddleOnScreen());
    }
    ClosePopup();
}

void IdleCurrencyPopup::ClosePopup() {
    // Locking and unsubscribing come before the animation, so that a click on the gem or collect
    // button during it does nothing, and UpdateAmount can't unlock the ad button again.
    _rewardedButton->LockButtons();
    _openedDisposable.Clear();
    _popupOpener.CloseAnimation(Moving()).Then([this] { Close(); }).On(*this);
}

void IdleCurrencyPopup::OnClosed() {
    Window::OnClosed();
    // Covers a close that didn't come through ClosePopup.
    _rewardedButton->LockButtons();
}
