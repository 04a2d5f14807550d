#include "park/offline/OfflineEarningController.h"

#include <algorithm>

#include "config/LevelConfig.h"
#include "config/remote/MRemoteConfig.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "economy/income/MIncome.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Scene.h"
#include "park/levels/MGame.h"
#include "park/offline/OfflineIncomePopup.h"
#include "rewards/Reward.h"
#include "saves/PrefsManager.h"
#include "saves/time/MAfkTimer.h"
#include "start/greetings/GameStartEventController.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

namespace RemoteKeys {
static const RemoteKey<double> OfflineEarningMul{"offline_earning_mul"};
} // namespace RemoteKeys

static const ContentKind<OfflineEarningController> offlineEarningControllerKind;

void OfflineEarningController::Enable() {
    Add(_needs->mAfkTimer.GetLevelOfflineTime(_needs->levelConfig.name));
    _pauses.Add(_needs->mAfkTimer.PauseTimeSkipped.Subscribe([this](float seconds) { Add(seconds); }));
    // At once, as an ad may be about to pay a boost that wasn't there. What ended meanwhile has noticed it by now.
    _pauses.Add(_needs->mGame.GameResumedAgain.Subscribe([this] {
        if (_isIncomeKnown && !_canShow) CheckTime(_waitingSeconds);
    }));
}

// An offer that didn't show yet grows.
void OfflineEarningController::Add(float secondsAway) {
    _waitingSeconds += std::max(0.f, secondsAway);
    _canShow = false; // before the next check
    Owe();
}

void OfflineEarningController::OnStarted() {
    Initialize();
    if (Locked()) _canShow = false;
    Controller().Register(*this);
}

void OfflineEarningController::Initialize() { In().tasks.Start("offline earnings", In().life.Token(), CheckSoon()); }

Task<> OfflineEarningController::CheckSoon() {
    co_await Seconds{0.25};
    _isIncomeKnown = true;
    CheckTime(_waitingSeconds);
}

bool OfflineEarningController::IsEligible() const {
    return _needs->gameStats.LevelNumber() != 0 ||
           _needs->levelStats.Station(_checkType).UpgradedLevelNumber.Get() >= _stationRequiredLevel;
}

float OfflineEarningController::GetMaxTime() const {
    return _needs->globalBuffStats.OfflineIncomeDurationBuff.Get() * GlobalBuffStats::BaseOfflineSeconds;
}

void OfflineEarningController::CheckTime(float seconds) {
    const float counted = std::min(seconds, GetMaxTime());
    const double money =
        _needs->mIncome.GetIncomePerSecond() * _needs->mRemoteConfig.GetDoubleValue(RemoteKeys::OfflineEarningMul) *
        static_cast<double>(counted) * static_cast<double>(_needs->globalBuffStats.OfflineIncomeCoefficientBuff.Get());
    _canShow = IsEligible() && seconds > MinTimeWindow && money >= 1;
    if (_canShow) _popupData = {money, GetMaxTime(), counted};
    _waitingSeconds = _canShow ? seconds : 0;
    Owe();
}

// Whoever leaves without taking the money is offered it again; time played meanwhile is no time away.
void OfflineEarningController::Owe() { _needs->mAfkTimer.OweLevelTime(_waitingSeconds + _shownSeconds); }

void OfflineEarningController::Show() { In().tasks.Start("show offline earnings", In().life.Token(), ShowSoon()); }

Task<> OfflineEarningController::ShowSoon() {
    co_await Seconds{0.1};
    while (_needs->queuedEventsController.IsHeld()) co_await Frames{1}; // by what came just now
    if (!_canShow) co_return Hidden.Raise(); // away once more: the next greetings offer all of it
    _needs->queuedEventsController.Mediator.AddToExceptions<OfflineIncomePopup>(1);
    auto& popup = _needs->mUI.GetWindow<OfflineIncomePopup>();
    popup.Open();
    popup.Taken.SubscribeOnce([this](int times, const Object* coinsFrom) { Collect(times, coinsFrom); }).ForGood();
    popup.Closed1.SubscribeOnce([this] { Hidden.Raise(); }).ForGood();
    popup.SetData(_popupData);
    _offeredMoney = _popupData.Money;
    _canShow = false;
    _shownSeconds += std::exchange(_waitingSeconds, 0);
}

// In one write: who is gone a moment later has the money, and has it once.
void OfflineEarningController::Collect(int times, const Object* coinsFrom) {
    const double money = std::exchange(_offeredMoney, 0) * times;
    if (money == 0) return;
    const PrefsManager::Batch together(_needs->prefsManager);
    MoneyReward(money).Give(_needs->rewardEvents, coinsFrom, {});
    _shownSeconds = 0; // the next offer may wait already
    Owe();
    _needs->mAfkTimer.SaveLevelExitTime(_needs->levelConfig.name);
}
