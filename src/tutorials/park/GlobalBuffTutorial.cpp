/*
 * Teaches the buying of the first perk. The unlocking of the perks button queues the event;
 * StartTutorial lights that button, and the opened popup is held on its first element until the
 * perk's level rises. Then the arrow moves to the close button, and closing the popup ends the
 * tutorial.
 */
#include "tutorials/park/GlobalBuffTutorial.h"

#include "core/stats/GameStats.h"
#include "economy/buffs/GlobalBuffMediator.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "economy/perks/GlobalBuffButton.h"
#include "economy/perks/GlobalBuffElement.h"
#include "economy/perks/GlobalBuffPopup.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "monetisation/shop/GemShopBuyButton.h"
#include "park/screen/GameScreen.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/queue/LockableButton.h"
#include "ui/screen/ScreenButton.h"

static const TutorialKind<GlobalBuffTutorial> globalBuffTutorialKind;

namespace PrefKeys {
static const PrefKey<int> GlobalBuffTutorialForceEnded{"Pref_Global_Buff_Tutorial_Force_Ended"};
}

void GlobalBuffTutorial::Construct() {
    _gameScreen = _needs->mUI.GetWindow<GameScreen>();
    _button = *_gameScreen->Button("Perks").Owner().Find<GlobalBuffButton>();
    _globalBuffPopup = _needs->mUI.GetWindow<GlobalBuffPopup>();
    // The front list is the first perk, so the mediator must have at least one list by now. The
    // pointer owns nothing and relies on the list staying in place.
    _firstPerk = &*_needs->globalBuffMediator.Lists().front();
}

bool GlobalBuffTutorial::IsNotEnded() const {
    // With a start level index of 2, levels 0 to 2 still qualify and level 3 does not.
    return _firstPerk->CurrentAchievedIndex().Get() == 0 &&
           !_needs->prefsManager.HasKey(PrefKeys::GlobalBuffTutorialForceEnded) &&
           _needs->gameStats.LevelNumber() <= _button->StartLevelIndex();
}

void GlobalBuffTutorial::Subscribe() {
    Disposable.Add(_button->Unlocked.SubscribeOnce([this] { AddEvent({"VaultTutorial", 70}); }));
}

void GlobalBuffTutorial::StartTutorial() {
    _queuedEventsController.Mediator.AddToExceptions<GlobalBuffPopup>(1);
    _mainTutorial.WaitAndShow(_button->Owner(), TutorialName::None, [this] { OnBuffButtonFaderShown(); });
}

void GlobalBuffTutorial::OnBuffButtonFaderShown() {
    _button->LockableButton().ForceUnlock();
    _arrow = _mainTutorial.ShowArrowAt(*_button->Owner().Find<Rect>(), *_gameScreen);
    Disposable.Add(FirstTrue(_globalBuffPopup->IsOpened, [this] { Run("show the first perk", OnBuffPopupOpened()); }));
    EndWith(*_globalBuffPopup);
    // Written only once the button is lit and open. A player who leaves while the event waits in
    // the queue still counts as not taught.
    _needs->prefsManager.SetInt(PrefKeys::GlobalBuffTutorialForceEnded, 1);
}

Task<> GlobalBuffTutorial::OnBuffPopupOpened() {
    co_await Seconds{0.235}; // the window comes
    OpenButtonClicked.Raise();
    _mainTutorial.HideWindow();
    _mainTutorial.HideArrow(_arrow);
    // With a cost of 10, a balance of 10 shuts the closing until the perk is bought, while 9
    // leaves it open.
    const bool canPay = _needs->gameStats.HardBalance().Get() >= _firstPerk->NextCost(); // else nobody would get out
    _globalBuffPopup->SwitchClosingTo(!canPay);
    _globalBuffPopup->SwitchScrollingTo(false);
    // Covers an end without a purchase; after one, OnBuffBought has set the same values already.
    Hold([this] {
        _globalBuffPopup->SwitchClosingTo(true);
        _globalBuffPopup->SwitchScrollingTo(true);
    });
    const GlobalBuffElement& first = *_globalBuffPopup->Elements().front();
    _arrow = _mainTutorial.ShowArrowAt(*first.BuyButton().Owner().Find<Rect>(), *_globalBuffPopup);
    Disposable.Add(First(
        _firstPerk->CurrentAchievedIndex(), [](int level) { return level > 0; }, [this](int) { OnBuffBought(); }));
    // Reads _arrow at closing time, so it hides whichever arrow is up: the one at the buy button
    // or the later one at the close button.
    Disposable.Add(_globalBuffPopup->Closing.Subscribe([this] { _mainTutorial.HideArrow(_arrow); }));
}

void GlobalBuffTutorial::OnBuffBought() {
    GlobalBuffBought.Raise();
    _mainTutorial.HideArrow(_arrow);
    _globalBuffPopup->SwitchClosingTo(true);
    _globalBuffPopup->SwitchScrollingTo(true);
    _arrow = _mainTutorial.ShowArrowAt(*_globalBuffPopup->CloseButton().Owner().Find<Rect>(), *_globalBuffPopup);
}
