#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "ui/queue/IQueuedEvent.h"

class Clock;
class DailyCalendar;
class DailyRewardPopup;
class GameStats;
class Label;
class LockableButton;
class MGame;
class MUI;
class Object;
class PlaytimeRewards;
class QueuedEventsController;
class ScreenButton;
class StarAmountProvider;
class Texts;

// The presents on the main screen: whether there is one to take, or when the next one comes. In the first park it comes
// with some stars, and shows what it leads to.
class DailyRewardButton : public Component, public IQueuedEventsHolder {
public:
    Ref<ScreenButton> _view;
    Ref<Object> _notifier;
    Ref<LockableButton> _button;
    Ref<Label> _status; // "Take it", or the time until tomorrow, or until a gift for playing on that is near

    void Construct(const MGame& game);
    static constexpr auto Inject = &DailyRewardButton::Construct;
    void Update() override;

    int UnlockStarsAmount() const;
    void ShowWindow();

private:
    class FirstShowDailyEvent;
    void Decide();
    void Init();
    void FirstShow();
    void UpdateNotifier();
    void ShowTimeLeft() const;

    friend Container;
    struct Needs {
        const Clock& clock;
        MUI& mUI;
        const MGame& mGame;
        const GameStats& gameStats;
        const StarAmountProvider& starAmountProvider;
        QueuedEventsController& queuedEventsController;
        const DailyCalendar& dailyCalendar;
        const PlaytimeRewards& playtimeRewards;
        Texts& texts;
    };
    Given<Needs> _needs;
    DailyRewardPopup* _popup = nullptr;
    Subscriptions _lifetimeDisposables;
};
BOOST_DESCRIBE_STRUCT(DailyRewardButton, (), (_view, _notifier, _button, _status))
