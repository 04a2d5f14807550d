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

void DailyRewardPanel::CheckSettings(const ContentCheck& check) const {
    DailyCalendar calendar;
    check.templates.ReadInto(calendar, "config/DailyRewards");
    for (std::size_t i = 0; i < calendar._days.size() && !_dailyRewardItems.empty(); ++i)
        if (calendar._days[i]._gifts.size() > _dailyRewardItems[i % _dailyRewardItems.size()]->_gifts.size())
            throw ContentError("/_dailyRewardItems",
                               "has no place for all gifts of day " + std::to_string(i + 1) + " in DailyRewards.json");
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
    _shownAt = _needs->clock.Now();
    _firstDay = calendar.NextIndex() / _dailyRewardItems.size() * _dailyRewardItems.size();
    for (std::size_t i = 0; i < _dailyRewardItems.size(); ++i) ShowDay(*_dailyRewardItems[i], _firstDay + i);
    ShowButtons(calendar.IsRewardAvailable());
}

void DailyRewardPanel::ShowDay(GiftCard& card, std::size_t index) const {
    const DailyCalendar& calendar = _needs->dailyCalendar;
    card.Owner().SetActive(index < calendar._days.size());
    if (!card.Owner().IsActiveItself()) return;
    const CalendarDay& day = calendar._days[index];
    card.ShowGifts(day._gifts);
    if (day._holdsTravelBox) card.ShowGift(day._gifts.size(), _needs->travelBox.LootBoxData()._icon.name, "x1");
    if (index < calendar.NextIndex())
        card.SetCollectedView();
    else if (index == calendar.NextIndex() && calendar.IsRewardAvailable())
        card.SetSelectedView();
    else
        card.SetWaitingView();
    ShowTitle(card, index);
}

// Whoever has taken today's sees which one is tomorrow's.
void DailyRewardPanel::ShowTitle(const GiftCard& card, std::size_t index) const {
    const DailyCalendar& calendar = _needs->dailyCalendar;
    const bool isTomorrow = !calendar.IsRewardAvailable() && index == calendar.NextIndex();
    card.SetNextView(isTomorrow);
    card.SetTitle(isTomorrow ? _needs->texts.Get("Tomorrow") : _needs->texts.Get("Day {0}", index + 1));
}

void DailyRewardPanel::ShowButtons(bool areAvailable) {
    _collectButton->Owner().SetActive(areAvailable);
    _collectX2Button->Owner().SetActive(areAvailable);
    _lockedButton->SetActive(!areAvailable);
    _isWaiting = !areAvailable;
    if (!areAvailable) return;
    _collectX2Button->Initialize([this, asked = _shownAt] { Collect(2, asked); });
    if (IsFree()) _collectX2Button->SetFree(true);
}

void DailyRewardPanel::Update() {
    const Clock& clock = _needs->clock;
    const bool isNewDay = DayOf(clock, _shownAt) != Today(clock);
    if (isNewDay || (_isWaiting && _needs->dailyCalendar.IsRewardAvailable())) return Init();
    if (!_isWaiting) return;
    _lockedTimer->SetText(FormatTimeEV3(static_cast<float>(_needs->dailyCalendar.SecondsToNextDay())));
}

void DailyRewardPanel::Collect(int multiplier, std::optional<Instant> asked) {
    if (multiplier == 1 && _collectX2Button->IsLocked()) return; // an ad is on its way
    DailyCalendar& calendar = _needs->dailyCalendar;
    const std::size_t day = calendar.NextIndex();
    GiftCard& card = *_dailyRewardItems[day - _firstDay];
    if (!calendar.Collect(multiplier, &card.RewardIcon(), asked)) return;
    ShowTitle(card, day);
    card.Take();
    ShowButtons(false);
    const std::size_t next = calendar.NextIndex();
    if (next == 0 || next - _firstDay == _dailyRewardItems.size()) {
        StartRoutine("the next week of gifts", TurnPage());
        return;
    }
    ShowTitle(*_dailyRewardItems[next - _firstDay], next);
    _dailyRewardItems[next - _firstDay]->Bounce();
}

Task<> DailyRewardPanel::TurnPage() {
    co_await Seconds{1.5}; // the last stamp is seen
    Init();
    _dailyRewardItems.front()->Bounce();
}
