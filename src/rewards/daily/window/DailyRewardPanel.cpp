#include "rewards/daily/window/DailyRewardPanel.h"

#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "rewards/boxes/LootBoxData.h"
#include "rewards/daily/DailyCalendar.h"
#include "rewards/daily/window/GiftCard.h"
#include "rewards/travelbox/TravelBox.h"

static const ContentKind<DailyRewardPanel> dailyRewardPanelKind;

void DailyRewardPanel::SetRewardAvailable() { RewardAvailable.Set(_needs->dailyCalendar.IsRewardAvailable()); }

bool DailyRewardPanel::IsFree() const {
    return _needs->mNonConsumables.GetUnit<UltimateOfferNonConsumable>().Activated();
}

void DailyRewardPanel::Wake() {
    _lifetime.Add(_collectButton->Clicked.Subscribe([this] { Collect(1); }));
}

void DailyRewardPanel::Enable() {
    Init();
    if (_collectX2Button->Owner().IsActiveItself()) _collectX2Button->PingAdViewInteraction(IsFree());
}

void DailyRewardPanel::Disable() { SetRewardAvailable(); }

void DailyRewardPanel::Init() {
    const DailyCalendar& calendar = _needs->dailyCalendar;
    ShowGifts();
    for (std::size_t i = 0; i < _dailyRewardItems.size(); ++i)
        if (static_cast<int>(i) <= calendar.LastCollectedIndex())
            _dailyRewardItems[i]->SetCollectedView();
        else
            _dailyRewardItems[i]->SetWaitingView();
    ShowDays();
    if (calendar.IsRewardAvailable()) _dailyRewardItems[calendar.CurrentIndex()]->SetSelectedView();
    ShowButtons(calendar.IsRewardAvailable());
}

void DailyRewardPanel::ShowGifts() const {
    for (std::size_t i = 0; i < _dailyRewardItems.size(); ++i) {
        const CalendarDay& day = _needs->dailyCalendar._days.at(i);
        _dailyRewardItems[i]->ShowGifts(day._gifts);
        if (day._holdsTravelBox)
            _dailyRewardItems[i]->ShowGift(day._gifts.size(), _needs->travelBox.LootBoxData()._icon.name, "x1");
    }
}

// Whoever has taken today's sees which one is tomorrow's. After the last one all wait anew.
void DailyRewardPanel::ShowDays() const {
    const DailyCalendar& calendar = _needs->dailyCalendar;
    const bool isRoundOver = !calendar.IsRewardAvailable() && calendar.NextIndex() == 0;
    for (std::size_t i = 0; i < _dailyRewardItems.size(); ++i) {
        GiftCard& card = *_dailyRewardItems[i];
        const bool isTomorrow = !calendar.IsRewardAvailable() && i == calendar.NextIndex();
        if (isRoundOver) card.SetWaitingView();
        card.SetNextView(isTomorrow);
        card.SetTitle(isTomorrow ? _needs->texts.Get("Tomorrow") : _needs->texts.Get("Day {0}", i + 1));
    }
}

void DailyRewardPanel::ShowButtons(bool areAvailable) {
    _collectButton->Owner().SetActive(areAvailable);
    _collectX2Button->Owner().SetActive(areAvailable);
    _lockedButton->SetActive(!areAvailable);
    _isWaiting = !areAvailable;
    if (!areAvailable) return;
    _collectX2Button->Initialize([this] { Collect(2); });
    if (IsFree()) _collectX2Button->SetFree(true);
}

void DailyRewardPanel::Update() {
    if (!_isWaiting) return;
    if (_needs->dailyCalendar.IsRewardAvailable()) return Init(); // midnight has passed
    _lockedTimer->SetText(FormatTimeEV3(static_cast<float>(_needs->dailyCalendar.SecondsToNextDay())));
}

void DailyRewardPanel::Collect(int multiplier) {
    if (multiplier == 1 && _collectX2Button->IsLocked()) return; // an ad is on its way
    DailyCalendar& calendar = _needs->dailyCalendar;
    GiftCard& card = *_dailyRewardItems[calendar.CurrentIndex()];
    if (!calendar.Collect(multiplier, &card.RewardIcon())) return;
    ShowDays();
    card.Stamp();
    _dailyRewardItems[calendar.NextIndex()]->Bounce();
    ShowButtons(false);
}
