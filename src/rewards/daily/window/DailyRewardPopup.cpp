#include "rewards/daily/window/DailyRewardPopup.h"

#include "config/remote/MRemoteConfig.h"
#include "economy/gems/GemsUI.h"
#include "economy/money/MoneyUI.h"
#include "economy/tickets/TicketsUI.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Rect.h"
#include "rewards/daily/window/DailyRewardPanel.h"
#include "rewards/playtime/PlaytimeRewards.h"

namespace RemoteKeys {
static const RemoteKey<bool> UseOldDailyGift{"use_old_daily_gift"};
} // namespace RemoteKeys

static const ContentKind<DailyRewardPopup> dailyRewardPopupKind;

Rect* DailyRewardPopup::MoneyTarget() { return &_moneyUI->MoneyParentRect(); }
Rect* DailyRewardPopup::GemsTarget() { return &_gemsUI->MoneyParentRect(); }
Rect* DailyRewardPopup::TicketsTarget() { return _ticketsUI->Icon().Owner().Find<Rect>(); }

void DailyRewardPopup::Construct(const MRemoteConfig& remote) {
    _useOld = remote.GetBooleanValue(RemoteKeys::UseOldDailyGift);
    OpenDailyPanel();
}

void DailyRewardPopup::Wake() {
    _lifetime.Add(_activityBtn->Clicked.Subscribe([this] { OpenActivityPanel(); }));
    _lifetime.Add(_dailyBtn->Clicked.Subscribe([this] { OpenDailyPanel(); }));
    _lifetime.Add(_needs->playtimeRewards.RewardAvailable().Subscribe(
        [this](bool isAvailable) { _activityNotificator->SetActive(isAvailable); }));
}

void DailyRewardPopup::OpenPage(bool isActivity) {
    _activityPanel->SetActive(isActivity);
    _dailyGiftPanel->Owner().SetActive(!isActivity && !_useOld);
    _dailyGiftPanelOld->Owner().SetActive(!isActivity && _useOld);
    _activityHere->SetActive(isActivity);
    _dailyHere->SetActive(!isActivity);
}

void DailyRewardPopup::OnOpened() {
    Window::OnOpened();
    if (!DailyGiftPanel().RewardAvailable.Get()) OpenActivityPanel();
}
