#include "tutorials/park/GlobalBuffTutorial.h"

#include "core/stats/GameStats.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "economy/perks/GlobalBuffButton.h"
#include "economy/perks/GlobalBuffElement.h"
#include "economy/perks/GlobalBuffMediator.h"
#include "economy/perks/GlobalBuffPopup.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "monetisation/shop/GemShopBuyButton.h"
#include "park/screen/GameScreen.h"
#include "park/screen/ScreenButton.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/queue/LockableButton.h"

static const TutorialKind<GlobalBuffTutorial> globalBuffTutorialKind;

static constexpr double WindowComes = 0.235; // seconds

namespace PrefKeys {
static const PrefKey<int> GlobalBuffTutorialForceEnded{"Pref_Global_Buff_Tutorial_Force_Ended"};
}

void GlobalBuffTutorial::Construct() {
    _gameScreen = _needs->mUI.GetWindow<GameScreen>();
    _button = *_gameScreen->Button("Perks").Owner().Find<GlobalBuffButton>();
    _globalBuffPopup = _needs->mUI.GetWindow<GlobalBuffPopup>();
    _first = &*_needs->globalBuffMediator.Lists().front();
}

bool GlobalBuffTutorial::IsNotEnded() const {
    return _first->CurrentAchievedIndex().Get() == 0 &&
           !_needs->prefsManager.HasKey(PrefKeys::GlobalBuffTutorialForceEnded) &&
           _needs->gameStats.LevelNumber() <= _button->StartLevelIndex();
}

void GlobalBuffTutorial::Subscribe() {
    TeachWhoComes(*_globalBuffPopup);
    Disposable.Add(_button->Unlocked.SubscribeOnce([this] { WaitForGems(); }));
}

bool GlobalBuffTutorial::CanTeachNow() const {
    return _first->CurrentAchievedIndex().Get() == 0 && _needs->gameStats.HardBalance().Get() >= _first->NextCost();
}

void GlobalBuffTutorial::TeachThere() {
    End();
    OpenButtonClicked.Raise();
    Disposable.Add(_needs->globalBuffStats.Bought.SubscribeOnce([this] { GlobalBuffBought.Raise(); }));
    _mainTutorial.StartRoutine("show the first perk to a visitor", ShowToVisitor());
}

// Who came by himself may look about, and leave.
Task<> GlobalBuffTutorial::ShowToVisitor() {
    co_await Seconds{WindowComes};
    PointAtTheFirst();
    const auto hide = [this] { _mainTutorial.HideArrow(_arrow); };
    Disposable.Add(_needs->globalBuffStats.Bought.SubscribeOnce(hide));
    Disposable.Add(_globalBuffPopup->Closing.SubscribeOnce(hide));
    Disposable.Add(_globalBuffPopup->_scrollRect->Moved.SubscribeOnce([hide](float) { hide(); }));
}

// Nobody is led there who couldn't buy anything.
void GlobalBuffTutorial::WaitForGems() {
    Disposable.Add(First(
        _needs->gameStats.HardBalance(), [this](int gems) { return gems >= _first->NextCost(); },
        [this](int) {
            LeadThere({"VaultTutorial", 70});
        }));
}

void GlobalBuffTutorial::StartTutorial() {
    if (!CanTeachNow()) return EndEvent(); // the player was quicker
    _queuedEventsController.Mediator.AddToExceptions<GlobalBuffPopup>(1);
    Disposable.Add(_globalBuffPopup->Closed1.SubscribeOnce([this] { EndEvent(); }));
    _mainTutorial.WaitAndShow(_button->Owner(), TutorialName::None, [this] { OnBuffButtonFaderShown(); });
}

void GlobalBuffTutorial::OnBuffButtonFaderShown() {
    _button->LockableButton().ForceUnlock();
    _arrow = _mainTutorial.ShowArrowAt(*_button->Owner().Find<Rect>(), *_gameScreen);
    Disposable.Add(FirstTrue(_globalBuffPopup->IsOpened, [this] { OnBuffPopupOpened(); }));
    End();
}

void GlobalBuffTutorial::End() const { _needs->prefsManager.SetInt(PrefKeys::GlobalBuffTutorialForceEnded, 1); }

void GlobalBuffTutorial::OnBuffPopupOpened() {
    _globalBuffPopup->SwitchScrollingTo(false);
    Disposable.Add(_needs->globalBuffStats.Bought.SubscribeOnce([this] { OnBuffBought(); }));
    Disposable.Add(_globalBuffPopup->Closing.Subscribe([this] { _mainTutorial.HideArrow(_arrow); }));
    _mainTutorial.StartRoutine("show the first perk", ShowTheFirst());
}

Task<> GlobalBuffTutorial::ShowTheFirst() {
    co_await Seconds{WindowComes};
    OpenButtonClicked.Raise();
    _mainTutorial.HideWindow();
    _mainTutorial.HideArrow(_arrow);
    PointAtTheFirst();
}

void GlobalBuffTutorial::PointAtTheFirst() {
    if (_first->CurrentAchievedIndex().Get() > 0 || !_globalBuffPopup->IsOpened.Get()) return;
    const GlobalBuffElement& first = *_globalBuffPopup->Elements().front();
    _arrow = _mainTutorial.ShowArrowAt(*first.BuyButton().Owner().Find<Rect>(), *_globalBuffPopup);
}

void GlobalBuffTutorial::OnBuffBought() {
    GlobalBuffBought.Raise();
    _globalBuffPopup->SwitchScrollingTo(true);
    _mainTutorial.HideArrow(_arrow);
    _arrow = _mainTutorial.ShowArrowAt(*_globalBuffPopup->CloseButton().Owner().Find<Rect>(), *_globalBuffPopup);
}
