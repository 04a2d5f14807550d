#include "meta/city/MetaMainScreen.h"

#include "core/stats/GameStats.h"
#include "economy/gems/GemsUI.h"
#include "economy/investcoins/InvestCoinsUI.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "meta/balance/BossFightConfig.h"
#include "meta/cards/MetaInventory.h"
#include "meta/research/ResearchAttemptController.h"
#include "meta/running/IdleCurrencyController.h"
#include "meta/running/IdleRunningProgress.h"
#include "view/input/UIClickableZone.h"
#include "view/tapping/MouseClickableObject.h"
#include "view/tapping/MouseClickableRaycaster.h"

static const ContentKind<MetaMainScreen> metaMainScreenKind;

Rect* MetaMainScreen::InvestCoinTarget() { return &_investCoinsUI->MoneyParentRect(); }
Rect* MetaMainScreen::GemsTarget() { return &_gemsUI->MoneyParentRect(); }
const Rect& MetaMainScreen::CloseButtonRect() const { return *_exitButton->Owner().Find<Rect>(); }

void MetaMainScreen::Wake() {
    const auto show = [this](const Reactive<bool>& isDue, const CityObjectData& building) {
        _lifetime.Add(isDue.Subscribe([&building](bool isOn) {
            building.notifier->SetActive(isOn);
            if (building.alive) building.alive->SetActive(isOn);
        }));
    };
    show(_needs->researchAttemptController.CanResearch(), _researchBuildingData);
    show(_needs->idleCurrencyController.IsFull(), _bankBuildingData);
    show(_needs->metaInventory.UpgradeAvailable(), _inventoryBuildingData);
    _lifetime.Add(_needs->idleRunningProgress.CurrentLevel().Subscribe(
        [this](int run) { _whoWaits->SetModel(_needs->bossFightConfig.GetBoss(run).Face()); }));
}

void MetaMainScreen::SubscribeEvents() {
    static constexpr bool Never = false;
    _run->SetTerm(_needs->idleRunningProgress.HasBegun() ? "RunOn" : "Run");
    IsExitLocked.Set(false);
    _openedDisposable.Add(_exitButton->Clicked.Subscribe([this] {
        if (!IsExitLocked.Get()) Exited.Raise();
    }));
    _openedDisposable.Add(_needs->gameStats.InvestCoins.Subscribe(
        [this](double) { _ideaCanGrow->SetActive(_needs->metaInventory.CanUpgradeAny()); }));
    Connect(_researchBuildingData, ResearchClicked, isResearchLocked);
    Connect(_bankBuildingData, InvestorClicked, isRunningLocked);
    Connect(_inventoryBuildingData, MetaInventoryClicked, Never);
    const UIClickableZone& zone = _needs->uIClickableZone;
    _openedDisposable.Add(
        zone.EventPointerDown.Subscribe([this](const PointerEvent& event) { _raycaster->CastDown(event.position); }));
    _openedDisposable.Add(
        zone.EventPointerUp.Subscribe([this](const PointerEvent& event) { _raycaster->CastUp(event.position); }));
}

// It squats and jumps under the finger, whether it is its name that was tapped or the building itself.
void MetaMainScreen::Connect(const CityObjectData& building, const Signal<>& clicked, const bool& isLocked) {
    const auto click = [this, &building, &clicked, &isLocked] {
        if (isBuildingsLocked || isLocked) return;
        Object& house = building.Building->Owner();
        _needs->tweens.Complete(house);
        _needs->tweens.PunchScale(house, house.LocalScale() * Vec3(0.05f, -0.14f, 0.05f), 0.5, 3, 0.6f).ForShow();
        clicked.Raise();
    };
    _openedDisposable.Add(building.Building->EventPointerUp.Subscribe(click));
    _openedDisposable.Add(building.UIRect->Owner().Find<Button>()->Clicked.Subscribe(click));
}

void MetaMainScreen::SwitchBuildingInteractableTo(const CityObjectData& building, bool isInteractable) {
    building.Building->SwitchColliderTo(isInteractable);
    building.UIRect->Owner().SetActive(isInteractable);
    if (building.closedName) building.closedName->SetActive(!isInteractable);
}
