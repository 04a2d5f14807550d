#include "tutorials/park/IncomeBoosterTutorial.h"

#include "config/remote/MRemoteConfig.h"
#include "core/stats/GameStats.h"
#include "economy/boost/IncomeBoostOffer.h"
#include "economy/boost/IncomeOfferButton.h"
#include "park/screen/GameScreen.h"
#include "park/screen/ScreenButton.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"
#include "ui/queue/LockableButton.h"

static const TutorialKind<IncomeBoosterTutorial> incomeBoosterTutorialKind;

IncomeBoosterTutorial::IncomeBoosterTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue,
                                             const MRemoteConfig& remotes, const MUI& ui,
                                             IncomeBoostOffer& incomeBoostOffer, const GameStats& gameStats)
    : QueuedTutorial(mainTutorial, queue),
      _mRemoteConfig(remotes),
      _button(*ui.GetWindow<GameScreen>().Button("Boost").Owner().Find<IncomeOfferButton>()),
      _incomeBoostOffer(incomeBoostOffer),
      _gameStats(gameStats) {}

bool IncomeBoosterTutorial::IsNotEnded() const {
    return _mRemoteConfig.GetBooleanValue("give_free_booster") && !_incomeBoostOffer.IsTutorialEnded() &&
           _gameStats.LevelNumber() == 0;
}

void IncomeBoosterTutorial::Subscribe() {
    Disposable.Add(_button.FirstShown.SubscribeOnce([this] { AddEvent({"IncomeBoosterTutorial", 70}); }));
}

void IncomeBoosterTutorial::StartTutorial() {
    _taken.Add(_incomeBoostOffer.OfferStatusChanged.Subscribe([this](bool isRunning) {
        if (isRunning) OnTaken();
    }));
    _taken.Add(_incomeBoostOffer.OfferTimeIncreased.Subscribe([this] { OnTaken(); })); // one ran already
    _button.SetTutorial();
    _mainTutorial.WaitAndShow(_button.Owner(), TutorialName::None, [this] { OnShown(); });
}

void IncomeBoosterTutorial::OnShown() {
    _button.SetFree();
    _button.LockableButton().ForceUnlock();
}

// The present waits, also for the next visit.
void IncomeBoosterTutorial::Leave() {
    _wasLeft = true;
    QueuedTutorial::Leave();
}

void IncomeBoosterTutorial::OnTaken() {
    _taken.Clear();
    if (!_wasLeft) {
        EndEvent();
        _mainTutorial.HideWindow();
    }
    _incomeBoostOffer.EndTutorial();
    FreeBoosterGained.Raise();
}
