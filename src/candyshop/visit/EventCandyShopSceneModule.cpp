/*
 * Runs the candy event inside the bay. Construct sets up the timer and then waits for the game to
 * be loaded, since the money depends on the level's stats and prices. Begin wakes the modules,
 * compares the event's start date with the saved one, and after that gives money where it is
 * needed. Progress follows the timer's states, and a completed event is saved to both progress and
 * difficulty.
 */
#include "candyshop/visit/EventCandyShopSceneModule.h"

#include "candyshop/difficulty/CandyShopDifficulty.h"
#include "candyshop/progress/CandyShopProgress.h"
#include "candyshop/visit/EventMGame.h"
#include "config/LevelConfig.h"
#include "config/prices/IBalanceConfig.h"
#include "core/stats/LevelStats.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "engine/content/Services.h"
#include "events/periods/MCalendar.h"
#include "park/levels/RunningLevel.h"
#include "park/saving/LevelStatsLoadSaver.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "start/greetings/GameStartEventController.h"

namespace PrefKeys {
static const PrefKey<std::string> CandyShopStartDate{"CandyShopStartDate"};
}

static const ServiceKind<EventCandyShopSceneModule, MCandyShopEvent> eventCandyShopSceneModuleKind;

void EventCandyShopSceneModule::Construct(EventMGame& game, GameStartMemory& memory, MCalendar& calendar) {
    memory.announced.insert(IconShownKey); // nobody who was here needs to be told
    _needs->prefsManager.SetInt(IconShownKey, 1);
    MakeTimerOfVisit({PeriodKey, PassedStatesKey});
    calendar.LockType(CalendarEventsType::StoryEvent);
    Follow([this](ChallengeEventState state) { _needs->candyShopProgress.OnStateChanged(state); });
    _lifetimeDisposables.Add(game.GameLoaded.SubscribeOnce([this, &game] { Begin(game); }));
}

void EventCandyShopSceneModule::Travel() { TravelTo(SceneIndices::Main); }

// In one write: killed at any moment, a new event has its start money, once.
void EventCandyShopSceneModule::Begin(EventMGame& game) {
    const PrefsManager::Batch together(_needs->prefsManager);
    InvokeModulesAwake();
    // Stays ahead of the money: StartDateChanged has been raised by the time HasStarted is asked.
    CheckDate();
    if (!_needs->candyShopProgress.HasStarted()) AddStartMoney();
    // An event that was completed on an earlier visit is not saved as completed again.
    if (!_needs->candyShopProgress.EventCompletedReactive().Get())
        _lifetimeDisposables.Add(
            FirstTrue(game.EventCompletionChecker().IsEventCompletedYet(), [this] { OnCompleted(); }));
    TopUpMoney();
}

void EventCandyShopSceneModule::CheckDate() {
    const std::string known(_needs->prefsManager.GetString(PrefKeys::CandyShopStartDate));
    const std::string& now = _needs->candyShopProgress.EventStartDate();
    if (known == now) return;
    // No saved date means that there was no earlier event to leave behind, so the new date is
    // stored without the signal.
    if (!known.empty()) StartDateChanged.Raise();
    _needs->prefsManager.SetString(PrefKeys::CandyShopStartDate, now);
}

double EventCandyShopSceneModule::FirstPrice() const {
    return _needs->runningLevel.Balance()
        .GetValueConfig(StationType::Default)
        .PriceValueConfig()
        .GetUpgradePrice(0, 0, -1);
}

static constexpr double ALittleMore = 0.1; // money: prices are compared with what is shown

void EventCandyShopSceneModule::AddStartMoney() {
    Reactive<double>& money = _needs->levelStats.Money;
    // Added to what is there: with no money, a first price of 5 and a buff of 20, the player
    // begins with 25.1.
    money.Set(money.Get() + FirstPrice() + ALittleMore +
              static_cast<double>(_needs->globalBuffStats.StartMoneyBuff.Get()));
    _needs->candyShopProgress.SaveEnterOnEvent();
    _needs->levelStatsLoadSaver.Save();
}

// Nobody is stuck without the first sweet.
void EventCandyShopSceneModule::TopUpMoney() {
    // The level needs at least one station in its sequence, as front() has no answer for an empty
    // one.
    const StationType first = _needs->levelConfig._stationSequence.front();
    if (_needs->levelStats.Station(first).UpgradedLevelNumber.Get() > 0) return;
    Reactive<double>& money = _needs->levelStats.Money;
    // Set, not added: with a price of 5, somebody who has 3 ends up with 5.1, and somebody who has
    // 5 or more keeps it.
    if (money.Get() < FirstPrice()) money.Set(FirstPrice() + ALittleMore);
}

void EventCandyShopSceneModule::OnCompleted() {
    // Both saves belong to one batch, so that progress and difficulty agree on the completion.
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->candyShopProgress.SaveEventCompletion();
    _needs->candyShopDifficulty.SaveEventCompletion();
}
