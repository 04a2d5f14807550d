#include "rewards/daily/window/DailyRewardButton.h"

#include <algorithm>
#include <variant>

#include "core/stats/GameStats.h"
#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Label.h"
#include "events/stars/StarAmountProvider.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/levels/MGame.h"
#include "rewards/daily/DailyCalendar.h"
#include "rewards/daily/window/DailyRewardPanel.h"
#include "rewards/daily/window/DailyRewardPopup.h"
#include "rewards/playtime/PlaytimeRewards.h"
#include "ui/base/MUI.h"
#include "ui/queue/LockableButton.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/queue/WindowedEvent.h"
#include "ui/screen/ScreenButton.h"

static const ContentKind<DailyRewardButton> dailyRewardButtonKind;

static constexpr double ReadyOrder = 0, WaitingOrder = 10; // in the place that they share with travel boxes

class DailyRewardButton::FirstShowDailyEvent : public WindowedEvent<DailyRewardButton, std::monostate> {
public:
    explicit FirstShowDailyEvent(DailyRewardButton& button)
        : WindowedEvent(&button, {}, {"FirstDailyPopupShow", 105}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        ShowUntilClosed(*_eventHolder->_popup, [button = _eventHolder] { button->FirstShow(); });
    }
};

int DailyRewardButton::UnlockStarsAmount() const {
    return _needs->starAmountProvider.GetStartAmountFor(StarDependedEventType::DailyReward);
}

void DailyRewardButton::Construct(const MGame& game) {
    _popup = &_needs->mUI.GetWindow<DailyRewardPopup>();
    _lifetimeDisposables.Add(FirstTrue(game.StarsAmountInitialized, [this] { Decide(); }));
}

void DailyRewardButton::Decide() {
    const auto& stars = _needs->mGame.LevelStarsAmount;
    if (_needs->gameStats.LevelNumber() != 0 || stars.Get() >= UnlockStarsAmount()) return Init();
    _lifetimeDisposables.Add(First(
        stars, [least = UnlockStarsAmount()](int amount) { return amount >= least; },
        [this](int) { _needs->queuedEventsController.AddEvent(std::make_shared<FirstShowDailyEvent>(*this)); }));
}

void DailyRewardButton::FirstShow() {
    Init();
    _needs->queuedEventsController.Mediator.AddToExceptions<DailyRewardPopup>(1);
    ShowWindow();
}

void DailyRewardButton::Init() {
    Owner().SetActive(true);
    DailyRewardPanel& panel = _popup->DailyGiftPanel();
    panel.SetRewardAvailable();
    _lifetimeDisposables.Add(_button->OnClick().Subscribe([this] { ShowWindow(); }));
    _lifetimeDisposables.Add(panel.RewardAvailable.Subscribe([this](bool) { UpdateNotifier(); }));
    _lifetimeDisposables.Add(_needs->playtimeRewards.RewardAvailable().Subscribe([this](bool) { UpdateNotifier(); }));
}

void DailyRewardButton::ShowWindow() {
    _needs->mUI.PooledUI().CloseWindows<UIBuildingWindow>();
    _needs->mUI.ShowWindowByFade<DailyRewardPopup>();
}

void DailyRewardButton::UpdateNotifier() {
    const bool isThere =
        _popup->DailyGiftPanel().RewardAvailable.Get() || _needs->playtimeRewards.RewardAvailable().Get();
    _notifier->SetActive(isThere);
    _view->_order = isThere ? ReadyOrder : WaitingOrder;
    isThere ? _status->SetTerm("TakeOnce") : ShowTimeLeft();
}

void DailyRewardButton::Update() {
    if (_needs->clock.Steps() % Clock::StepsPerSecond != 0) return;
    if (!_popup->IsOpened.Get()) _popup->DailyGiftPanel().SetRewardAvailable(); // midnight may pass
    if (!_notifier->IsActiveItself()) ShowTimeLeft();
}

void DailyRewardButton::ShowTimeLeft() const {
    static constexpr double Soon = 300; // seconds: before that most players are gone, and it would begin anew
    const double playing = _needs->playtimeRewards.SecondsToNext(), tomorrow = _needs->dailyCalendar.SecondsToNextDay();
    const double seconds = playing <= Soon ? std::min(playing, tomorrow) : tomorrow;
    _status->SetText(FormatTimeEV4Max2(static_cast<float>(seconds)));
}
