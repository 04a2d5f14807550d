/*
 * Shows the street's three buildings, marks those where something waits, and turns taps on them
 * into signals for others to act on. Wake ties the marks to the state of research, cards and idle
 * income, while SubscribeEvents connects the exit, the buildings and their names for one opening.
 * Whether a building can be tapped is decided in ShowWhatIsOpen, which runs again after a flag is
 * changed through Switch.
 */
#include "meta/city/MetaMainScreen.h"

#include "core/audio/MAudio.h"
#include "economy/gems/GemsUI.h"
#include "economy/investcoins/InvestCoinsUI.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "meta/bosses/BossFightConfig.h"
#include "meta/cards/MetaInventory.h"
#include "meta/research/ResearchAttemptController.h"
#include "meta/running/IdleCurrencyController.h"
#include "meta/running/IdleRunningProgress.h"
#include "ui/elements/StandsOver.h"
#include "view/input/UIClickableZone.h"
#include "view/tapping/MouseClickableObject.h"
#include "view/tapping/MouseClickableRaycaster.h"

static const ContentKind<MetaMainScreen> metaMainScreenKind;

Rect* MetaMainScreen::InvestCoinTarget() { return &_investCoinsUI->MoneyParentRect(); }
Rect* MetaMainScreen::GemsTarget() { return &_gemsUI->MoneyParentRect(); }
const Rect& MetaMainScreen::CloseButtonRect() const { return *_exitButton->Owner().Find<Rect>(); }

void MetaMainScreen::Wake() {
    // Holds the building by reference, which works because the three passed in are members of the
    // screen. alive may be absent, notifier must be there.
    const auto show = [this](const Reactive<bool>& isDue, const CityObjectData& building) {
        _lifetime.Add(isDue.Subscribe([&building](bool isOn) {
            building.notifier->SetActive(isOn);
            if (building.alive) building.alive->SetActive(isOn);
        }));
    };
    show(_needs->researchAttemptController.CanResearch(), _researchBuildingData);
    show(_needs->metaInventory.UpgradeAvailable(), _inventoryBuildingData);
    show(_needs->idleCurrencyController.IsFull(), _bankBuildingData);
    _lifetime.Add(_needs->idleRunningProgress.CurrentLevel().Subscribe(
        [this](int run) { _whoWaits->SetModel(_needs->bossFightConfig.GetBoss(run).Face()); }));
}

void MetaMainScreen::SubscribeEvents() {
    _runLabel->SetTerm(_needs->idleRunningProgress.HasBegun() ? "RunOn" : "Run");
    // Opens the exit before subscribing, so a lock left from an earlier opening is gone.
    IsExitLocked.Set(false);
    _openedDisposable.Add(IsExitLocked.Subscribe([this](bool isLocked) { _exitButton->Owner().SetActive(!isLocked); }));
    _openedDisposable.Add(_exitButton->Clicked.Subscribe([this] { Exited.Raise(); }));
    Connect(_researchBuildingData, ResearchClicked);
    Connect(_bankBuildingData, InvestorClicked);
    Connect(_inventoryBuildingData, MetaInventoryClicked);
    _raycaster->Follow(_needs->uIClickableZone, _openedDisposable);
}

// Whether it is its name that is tapped or the building itself.
void MetaMainScreen::Connect(const CityObjectData& building, const Signal<>& clicked) {
    const auto bounce = [this, &building] { Bounce(building); };
    // Keeps a reference to the signal, so clicked has to outlive the subscriptions; a temporary
    // won't do.
    const auto click = [&clicked] { clicked.Raise(); };
    const Button& name = *building.UIRect->Owner().Find<Button>();
    _openedDisposable.Add(building.Building->PointerDowned.Subscribe(bounce));
    _openedDisposable.Add(building.Building->PointerDowned.Subscribe(
        [this] { _needs->mAudio.PlaySound(AudioEvent::MetaClickUI); })); // its name is a button, which clicks itself
    _openedDisposable.Add(name.PointerDown.Subscribe(bounce));
    // The building clicks on release, its name by its own Clicked; both raise the same signal.
    _openedDisposable.Add(building.Building->EventPointerUp.Subscribe(click));
    _openedDisposable.Add(name.Clicked.Subscribe(click));
}

void MetaMainScreen::Bounce(const CityObjectData& building) {
    static constexpr double JumpTime = 0.22; // seconds
    static constexpr float NameJumps = 50;   // units
    Tweens& tweens = _needs->tweens;
    Object& house = building.Building->Owner();
    // Finishes a running bounce first: the punch is measured from the current scale, and one begun
    // halfway could leave the house misshapen after quick taps.
    tweens.Complete(house);
    // Squeezes by a tenth sideways and stretches 13 percent upwards: a height scale of 2 is
    // punched by 0.26.
    tweens.PunchScale(house, house.LocalScale() * Vec3(-0.1f, 0.13f, -0.1f), JumpTime, 4, 0.4f).ForShow();
    StandsOver& name = *building.UIRect->Owner().Find<StandsOver>();
    tweens.Complete(name);
    tweens.Punch([&name] { return name.raised; }, [&name](float by) { name.raised = by; }, NameJumps, JumpTime)
        .On(name)
        .ForShow();
}

void MetaMainScreen::SwitchBuildingInteractableTo(CityObjectData& building, bool isInteractable) {
    // This flag is true for open, the reverse of the lock flags that ShowWhatIsOpen weighs with
    // it.
    Switch(building.isInteractable, isInteractable);
}

void MetaMainScreen::Switch(bool& lock, bool isLocked) {
    lock = isLocked;
    ShowWhatIsOpen();
}

void MetaMainScreen::ShowWhatIsOpen() const {
    const auto show = [this](const CityObjectData& building, bool isLocked) {
        // One lock is enough to close: an interactable research building with _isResearchLocked
        // set loses collider and name, and shows closedName if it has one.
        const bool isOpen = building.isInteractable && !isLocked && !_isBuildingsLocked;
        building.Building->SwitchColliderTo(isOpen);
        building.UIRect->Owner().SetActive(isOpen);
        if (building.closedName) building.closedName->SetActive(!isOpen);
    };
    show(_researchBuildingData, _isResearchLocked);
    show(_bankBuildingData, _isRunningLocked);
    // The inventory has no lock of its own, just its flag and the common lock.
    show(_inventoryBuildingData, false);
}
