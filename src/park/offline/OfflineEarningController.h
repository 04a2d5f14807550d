#pragma once
#include <boost/describe.hpp>

#include "config/stations/StationType.h"
#include "park/offline/OfflineIncomePopupData.h"
#include "start/greetings/GameStartEvent.h"

class GameStats;
class LevelConfig;
class MAfkTimer;
class MGame;
class MIncome;
class MRemoteConfig;
class MUI;
class PrefsManager;
class QueuedEventsController;
struct GlobalBuffStats;
struct LevelStats;
struct RewardEvents;

// Offline earnings, or offline income: greets who comes back with what the park earned meanwhile.
class OfflineEarningController : public GameStartEvent {
public:
    using Super = GameStartEvent;
    static constexpr float MinTimeWindow = 300; // seconds; who is away no longer gets nothing

    // In the first park this station must have come to this level.
    StationType _checkType = StationType::Slide;
    int _stationRequiredLevel = 1;

    void Enable() override;
    void Disable() override { _pauses.Clear(); }

    std::vector<GameStartEventType> SkipIfShown() const override { return {}; }
    GameStartEventType EventType() const override { return GameStartEventType::OfflineIncome; }
    void Initialize() override;
    void Show() override;
    bool IsOwed() const override { return true; }
    void OnStarted() override;

    // What was offered last, so many times; coins fly from there. It is given once.
    void Collect(int times = 1, const Object* coinsFrom = nullptr);

    float GetMaxTime() const; // seconds
    const OfflineIncomePopupData& PopupData() const { return _popupData; }

private:
    void Add(float secondsAway);
    Task<> CheckSoon();
    Task<> ShowSoon();
    void CheckTime(float seconds);
    void Owe();
    bool IsEligible() const;

    friend Container;
    struct Needs {
        MUI& mUI;
        MGame& mGame;
        MAfkTimer& mAfkTimer;
        const LevelConfig& levelConfig;
        const MIncome& mIncome;
        const MRemoteConfig& mRemoteConfig;
        QueuedEventsController& queuedEventsController;
        const GameStats& gameStats;
        const LevelStats& levelStats;
        const GlobalBuffStats& globalBuffStats;
        PrefsManager& prefsManager;
        RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
    OfflineIncomePopupData _popupData;            // of the next offer
    double _offeredMoney = 0;                     // not taken yet
    float _waitingSeconds = 0, _shownSeconds = 0; // away, offered next and now
    bool _isIncomeKnown = false;                  // the park needs a moment
    Subscriptions _pauses;
};
BOOST_DESCRIBE_STRUCT(OfflineEarningController, (), (_checkType, _stationRequiredLevel))
