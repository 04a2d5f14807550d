#pragma once
#include "ui/base/IAnimatorTarget.h"
#include "ui/base/Window.h"

class Button;
class DailyRewardPanel;
class GemsUI;
class MoneyUI;
class MRemoteConfig;
class PlaytimeRewards;
class TicketsUI;

// Presents for coming back, and for playing on: a page for each.
class DailyRewardPopup : public Window, public IAnimatorTarget {
public:
    using Super = Window;
    Ref<Object> _activityPanel;
    Ref<DailyRewardPanel> _dailyGiftPanel, _dailyGiftPanelOld; // in another order
    Ref<Button> _activityBtn, _dailyBtn;
    Ref<Object> _activityHere, _dailyHere; // on the button whose page is open
    Ref<Object> _activityNotificator;
    Ref<::MoneyUI> _moneyUI; // where rewards fly to
    Ref<::GemsUI> _gemsUI;
    Ref<::TicketsUI> _ticketsUI;

    void Construct(const MRemoteConfig& remote);
    static constexpr auto Inject = &DailyRewardPopup::Construct;
    void Wake() override;

    DailyRewardPanel& DailyGiftPanel() const { return _useOld ? *_dailyGiftPanelOld : *_dailyGiftPanel; }
    void OpenActivityPanel() { OpenPage(true); }
    void OpenDailyPanel() { OpenPage(false); }

    WindowType _windowType() const override { return {"DailyRewardPopup"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"DailyRewardScreen", 35}}; }
    Rect* MoneyTarget() override;
    Rect* GemsTarget() override;
    Rect* TicketsTarget() override;
    ::GemsUI* GemsUI() override { return _gemsUI.Get(); }
    ::TicketsUI* TicketsUI() override { return _ticketsUI.Get(); }

private:
    void OnOpened() override;
    void OpenPage(bool isActivity);

    friend Container;
    struct Needs {
        const PlaytimeRewards& playtimeRewards;
    };
    Given<Needs> _needs;
    bool _useOld = false;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(DailyRewardPopup, (),
                      (_activityPanel, _dailyGiftPanel, _dailyGiftPanelOld, _activityBtn, _dailyBtn, _activityHere,
                       _dailyHere, _activityNotificator, _moneyUI, _gemsUI, _ticketsUI))
