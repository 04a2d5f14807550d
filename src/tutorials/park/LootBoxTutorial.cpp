#include "tutorials/park/LootBoxTutorial.h"

#include "engine/motion/Tweens.h"
#include "engine/widgets/Rect.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "park/levels/MGame.h"
#include "park/screen/GameScreen.h"
#include "rewards/boxes/opening/LootBoxOpener.h"
#include "rewards/boxes/window/LootBoxUIMediator.h"
#include "rewards/boxes/window/OpenLootBoxButton.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/queue/LockableButton.h"
#include "ui/screen/ScreenButton.h"

static const TutorialKind<LootBoxTutorial> lootBoxTutorialKind;

namespace PrefKeys {
static const PrefKey<int> LootBoxTutorialEnded{"Pref_loot_box_tutorial_ended"};
}

void LootBoxTutorial::Construct() {
    _gameScreen = _needs->mUI.GetWindow<GameScreen>();
    _shopWindow = _needs->mUI.GetWindow<ShopWindow>();
    _openLootBoxButton = *_gameScreen->Button("Boxes").Owner().Find<OpenLootBoxButton>();
}

bool LootBoxTutorial::IsNotEnded() const { return !_needs->prefsManager.HasKey(PrefKeys::LootBoxTutorialEnded); }

void LootBoxTutorial::Subscribe() {
    const auto begin = [this] { Run("show the first box", BeginWithPark()); };
    if (_openLootBoxButton->Owner().IsActiveItself()) return begin(); // from an earlier visit
    Disposable.Add(_openLootBoxButton->Shown.SubscribeOnce(begin));
}

Task<> LootBoxTutorial::BeginWithPark() {
    co_await Until{[this] { return _needs->mGame.CurrentLevel.Get() != nullptr; }};
    AddEvent({"LootBoxTutorial", 70});
}

void LootBoxTutorial::StartTutorial() {
    if (!_openLootBoxButton->Owner().IsActiveItself()) { // they were opened meanwhile: the next ones will do
        End();
        return Subscribe();
    }
    Disposable.Add(_needs->lootBoxOpener.OpeningEnded.SubscribeOnce([this] { End(); }));
    Disposable.Add(_needs->lootBoxUIMediator.EventCreated.SubscribeOnce(
        [this](const IQueuedEvent* event) { _needs->lootBoxUIMediator.ForceOpenBoxes(event); }));
    AnimateAppearance();
    _mainTutorial.WaitAndShow(_openLootBoxButton->Owner(), TutorialName::None, [this] { OnFadeShown(); });
    EndTutorial();
}

void LootBoxTutorial::AnimateAppearance() const {
    Object& button = _openLootBoxButton->Owner();
    _needs->tweens.Kill(button);
    _needs->tweens.Scale(button, Vec3(1), 0.4).From(Vec3(0.4f)).With({Ease::OutBack, 2});
}

void LootBoxTutorial::EndTutorial() const {
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->prefsManager.SetInt(PrefKeys::LootBoxTutorialEnded, 1);
    _shopWindow->SetChestsState(true, true);
}

void LootBoxTutorial::OnFadeShown() {
    _openLootBoxButton->LockableButton().ForceUnlock();
    _arrow = _mainTutorial.ShowArrowAt(*_openLootBoxButton->Owner().Find<Rect>(), *_gameScreen);
    Disposable.Add(_openLootBoxButton->Clicked.SubscribeOnce([this] { OnClicked(); }));
}

void LootBoxTutorial::OnClicked() {
    Clicked.Raise();
    _mainTutorial.HideWindowFast();
    _mainTutorial.HideArrow(_arrow);
}
