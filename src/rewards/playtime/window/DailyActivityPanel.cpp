#include "rewards/playtime/window/DailyActivityPanel.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>

#include "analytics/events/WindowEvents.h"
#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Task.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "rewards/daily/window/GiftCard.h"
#include "rewards/playtime/PlaytimeRewards.h"

static const ContentKind<DailyActivityPanel> dailyActivityPanelKind;

static constexpr int NoChallenge = -1;

bool DailyActivityPanel::IsFree() const {
    return _needs->mNonConsumables.GetUnit<UltimateOfferNonConsumable>().Activated();
}

void DailyActivityPanel::CheckSettings(const ContentCheck& check) const {
    std::vector<PlaytimeReward> rewards;
    check.templates.ReadInto(rewards, "config/PlaytimeRewards");
    if (rewards.size() != _rewards.size())
        throw ContentError("/_rewards", "PlaytimeRewards.json needs a card for each");
}

void DailyActivityPanel::Wake() {
    const auto& rewards = _needs->playtimeRewards.Rewards();
    for (std::size_t i = 0; i < _rewards.size(); ++i)
        _rewards[i]->SetTitle(_needs->texts.Get("BoosterMinutes", rewards[i]._time / 60));
    _lifetime.Add(_collectButton->Clicked.Subscribe([this] { Collect(); }));
}

void DailyActivityPanel::Enable() {
    const PlaytimeRewards& rewards = _needs->playtimeRewards;
    _openingDateTime = _needs->clock.Now();
    _needs->windowEvents.OnWindowOpened("ActivityEvent", NoChallenge);
    _openedDisposables.Add(rewards.CurrentRewardIndex().Subscribe([this](int) { UpdateView(); }));
    _openedDisposables.Add(rewards.LastRewardIndex().Subscribe([this](int) {
        UpdateView();
        StartRoutine("the next reward's ad", SetUpAdButton());
    }));
    _openedDisposables.Add(rewards.PlayTime().Subscribe([this](float time) { UpdateTimers(time); }));
}

void DailyActivityPanel::Disable() {
    _openedDisposables.Clear();
    const std::chrono::duration<float> open = _needs->clock.Now() - _openingDateTime;
    _needs->windowEvents.OnActivityClosed(_needs->playtimeRewards.UnclaimedAmount(), open.count());
}

void DailyActivityPanel::UpdateView() {
    const PlaytimeRewards& rewards = _needs->playtimeRewards;
    const int taken = rewards.LastRewardIndex().Get();
    const bool isAvailable = rewards.RewardAvailable().Get();
    for (int i = 0; i < static_cast<int>(_rewards.size()); ++i) {
        GiftCard& card = *_rewards[static_cast<std::size_t>(i)];
        card.ShowGifts({&rewards.Rewards()[static_cast<std::size_t>(i)]._gift, 1});
        if (i <= taken)
            card.SetCollectedView();
        else if (i == taken + 1 && isAvailable)
            card.SetSelectedView();
        else if (i <= rewards.CurrentRewardIndex().Get())
            card.SetReadyView();
        else
            card.SetWaitingView();
    }
    ShowButtons(isAvailable);
    UpdateTimers(rewards.PlayTime().Get());
}

void DailyActivityPanel::UpdateTimers(float playTime) {
    const PlaytimeRewards& rewards = _needs->playtimeRewards;
    static constexpr float Length = 0.8981f, Begin = 0.0509f; // its round end shows from the beginning
    _timer->SetText(FormatTimeEV3(std::min(playTime, rewards.LastTime())));
    _progressBarFilling->_fill =
        playTime > rewards.LastTime() ? 1 : std::clamp(playTime / rewards.LastTime(), 0.f, 1.f) * Length + Begin;
    if (rewards.RewardAvailable().Get()) return;
    const auto next = static_cast<std::size_t>(rewards.CurrentRewardIndex().Get() + 1);
    const bool areAll = next >= rewards.Rewards().size();
    _lockedTimerParent->SetActive(!areAll);
    _allCollectedLabel->SetActive(areAll);
    if (!areAll) _lockedTimer->SetText(FormatTimeEV3(static_cast<float>(rewards.Rewards()[next]._time) - playTime));
}

void DailyActivityPanel::ShowButtons(bool areAvailable) {
    _collectButton->Owner().SetActive(areAvailable);
    _collectX2Button->Owner().SetActive(areAvailable);
    _lockedButton->SetActive(!areAvailable);
    if (!areAvailable) return;
    _collectX2Button->Initialize(
        [this, next = _needs->playtimeRewards.LastRewardIndex().Get() + 1] { CollectX2(next); });
    if (IsFree()) _collectX2Button->SetFree(true);
}

// Reports tell the rewards apart. The button that took the last one locked both by then.
Task<> DailyActivityPanel::SetUpAdButton() {
    co_await Frames{1};
    ShowButtons(_needs->playtimeRewards.RewardAvailable().Get());
    static constexpr AdViewType Types[] = {AdViewType::PlaytimeRewardX2_1, AdViewType::PlaytimeRewardX2_2,
                                           AdViewType::PlaytimeRewardX2_3, AdViewType::PlaytimeRewardX2_4};
    const int next = _needs->playtimeRewards.LastRewardIndex().Get() + 1;
    _collectX2Button->_placement = fmt::format("playtime_reward_x2_{}", next + 1);
    _collectX2Button->_adViewType = Types[std::clamp(next, 0, 3)];
    if (_collectX2Button->Owner().IsActiveItself()) _collectX2Button->PingAdViewInteraction(IsFree());
}

void DailyActivityPanel::Collect() {
    if (_collectX2Button->IsLocked()) return; // an ad is on its way
    const auto index = static_cast<std::size_t>(_needs->playtimeRewards.LastRewardIndex().Get() + 1);
    if (index >= _rewards.size()) return;
    GiftCard& card = *_rewards[index];
    if (_needs->playtimeRewards.Collect(1, &card.RewardIcon())) card.Take();
}

void DailyActivityPanel::CollectX2(int index) {
    GiftCard& card = *_rewards[static_cast<std::size_t>(index)];
    _needs->playtimeRewards.CollectForAd(index, &card.RewardIcon());
    if (index <= _needs->playtimeRewards.LastRewardIndex().Get()) card.Take();
}
