/*
 * Gives the first income boost for free on the first level, if the remote config allows it. The
 * offer button's first showing queues the event, the button is lit and made free, and a boost that
 * starts or grows longer ends the tutorial.
 */
#include "tutorials/park/IncomeBoosterTutorial.h"

#include "config/remote/MRemoteConfig.h"
#include "core/stats/GameStats.h"
#include "economy/boost/IncomeBoostOffer.h"
#include "economy/boost/IncomeOfferButton.h"
#include "engine/scene/Object.h"
#include "park/screen/GameScreen.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"
#include "ui/queue/LockableButton.h"
#include "ui/screen/ScreenButton.h"

namespace RemoteKeys {
static const RemoteKey<bool> GiveFreeBooster{"give_free_booster"};
} // namespace RemoteKeys

static const TutorialKind<IncomeBoosterTutorial> incomeBoosterTutorialKind;

void IncomeBoosterTutorial::Construct() {
    _button = *_needs->mUI.GetWindow<GameScreen>().Button("Boost").Owner().Find<IncomeOfferButton>();
}

bool IncomeBoosterTutorial::IsNotEnded() const {
    return _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::GiveFreeBooster) &&
           !_needs->incomeBoostOffer.IsTutorialEnded() && _needs->gameStats.LevelNumber() == 0;
}

void IncomeBoosterTutorial::Subscribe() {
    // FirstShown belongs to the earlier showing, so here the event is queued after a few frames
    // instead.
    if (_needs->incomeBoostOffer.WasShownYet()) // the player left before it was lit
        return Run("show the income boost again", BeginSoon());
    Disposable.Add(_button->FirstShown.SubscribeOnce([this] { Begin(); }));
}

Task<> IncomeBoosterTutorial::BeginSoon() {
    co_await Frames{5};
    Begin();
}

void IncomeBoosterTutorial::Begin() { AddEvent({"IncomeBoosterTutorial", 70}); }

void IncomeBoosterTutorial::StartTutorial() {
    // Both listeners stand before the button is opened: a new boost reports a running status, and
    // one already running reports added time.
    Disposable.Add(_needs->incomeBoostOffer.OfferStatusChanged.Subscribe([this](bool isRunning) {
        if (isRunning) OnTaken();
    }));
    Disposable.Add(_needs->incomeBoostOffer.OfferTimeIncreased.Subscribe([this] { OnTaken(); })); // one ran already
    _button->SetTutorial();
    _mainTutorial.WaitAndShow(_button->Owner(), TutorialName::None, [this] { OnShown(); });
}

void IncomeBoosterTutorial::OnShown() {
    // Made free before it is unlocked, so the first press cannot meet a price.
    _button->SetFree();
    _button->LockableButton().ForceUnlock();
}

void IncomeBoosterTutorial::OnTaken() {
    End();
    FreeBoosterGained.Raise();
    // The offer is told only here, so leaving before the boost is taken does not mark the tutorial
    // as ended.
    _needs->incomeBoostOffer.EndTutorial();
}
