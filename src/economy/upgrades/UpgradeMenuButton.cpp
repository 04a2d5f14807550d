/*
 * Keeps the button's marker in step with the money and the upgrade list, and leads a new player to
 * it. While subscribed, changes of either ask CanPayNext again. Two saved flags, shown and closed,
 * carry the tutorial over a restart: until the first is set the button stays hidden and waits for
 * CanUpgrade, and a click sets the second.
 */
#include "economy/upgrades/UpgradeMenuButton.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/texts/DoubleConverter.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Object.h"
#include "engine/widgets/CanvasGroup.h"
#include "park/buildings/UIBuildingWindow.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/queue/LockableButton.h"

static const ContentKind<UpgradeMenuButton> upgradeMenuButtonKind;

bool UpgradeMenuButton::IsArrowShown() const {
    return _needs->prefsManager.HasKey(PrefKeys::UpgradeMenuTutorialArrowShown);
}
bool UpgradeMenuButton::IsArrowClosed() const {
    return _needs->prefsManager.HasKey(PrefKeys::UpgradeMenuTutorialArrowClosed);
}

void UpgradeMenuButton::Subscribe() {
    _openedDisposable.Add(_needs->levelStats.Money.SubscribeChanges([this](double) { UpdateIndicator(); }));
    _openedDisposable.Add(_needs->mLevelUpgrades.UpgradesListUpdated.Subscribe([this] { UpdateIndicator(); }));
    _openedDisposable.Add(_lockableButton->OnClick().Subscribe([this] { OnClicked(); }));
    // The subscriptions above tell of later changes; the present state is applied here.
    UpdateIndicator();
    CheckForArrow();
}

void UpgradeMenuButton::Unsubscribe() {
    _openedDisposable.Clear();
    _tutorialDisposable.Clear();
}

void UpgradeMenuButton::UpdateIndicator() { SetMarker(CanPayNext(_needs->levelStats.Money.Get())); }

// The list's order counts, not what is cheapest; what needs power is passed over.
bool UpgradeMenuButton::CanPayNext(double money) const {
    const auto& upgrades = _needs->mLevelUpgrades.LevelUpgradeSaveLoader().UncompletedUpgrades;
    const auto next =
        std::ranges::find_if(upgrades, [this](auto* upgrade) { return !_needs->mLevelUpgrades.NeedsPower(*upgrade); });
    return next != upgrades.end() && DoubleConverter::Covers(money, (*next)->Cost());
}

bool UpgradeMenuButton::CanUpgrade(double money) const {
    return CanPayNext(money) && _needs->levelStats.Station(StationType::Slide).UpgradedLevelNumber.Get() > 0;
}

// Past the first purchase or the first level both flags are set, so the tutorial can't come back.
// Otherwise closed leaves the button as it is, shown but not closed brings the arrow back, and
// neither hides the button until an upgrade can be paid.
void UpgradeMenuButton::CheckForArrow() {
    if (_needs->mLevelUpgrades.LevelUpgradeSaveLoader().AnyBought() || _needs->gameStats.LevelNumber() > 0) {
        _needs->prefsManager.SetInt(PrefKeys::UpgradeMenuTutorialArrowShown, 1);
        _needs->prefsManager.SetInt(PrefKeys::UpgradeMenuTutorialArrowClosed, 1);
        return;
    }
    if (IsArrowClosed()) return;
    if (IsArrowShown()) return ShowTutorialArrow();
    SetVisible(false);
    _tutorialDisposable.Add(First(
        _needs->levelStats.Money, [this](double money) { return CanUpgrade(money); },
        [this](double) { ShowFirstTime(); }));
}

void UpgradeMenuButton::ShowFirstTime() {
    ShowTutorialArrow();
    SetVisible(true);
    // The present scale is read first, as it is where the motion must end; it starts at 0.4 of
    // that.
    Object& view = _view->Owner();
    const Vec3 size = view.LocalScale();
    _needs->tweens.Scale(view, size, 0.5).From(size * 0.4f).With(Ease::OutBack);
}

void UpgradeMenuButton::SetVisible(bool on) {
    _view->_alpha = on ? 1 : 0;
    // Transparent alone would still take touches, so these go off with it.
    _view->_isInteractable = _view->_takesTouches = on;
}

void UpgradeMenuButton::ShowTutorialArrow() {
    // _arrow outlives Unsubscribe, so this also keeps a second arrow from being made at the next
    // Subscribe.
    if (_arrow || IsArrowClosed() || _needs->gameStats.LevelNumber() > 0) return;
    _needs->prefsManager.SetInt(PrefKeys::UpgradeMenuTutorialArrowShown, 1);
    _arrow = &_needs->mPool.Get(_arrowTemplate, {.parent = _tutorialArrowParent.Get(), .localPosition = Vec3(0)});
}

void UpgradeMenuButton::OnClicked() {
    _needs->mUI.PooledUI().CloseWindows<UIBuildingWindow>();
    _needs->mUI.ShowWindowByFade<LevelUpgradeScreen>();
    _needs->prefsManager.SetInt(PrefKeys::UpgradeMenuTutorialArrowClosed, 1);
    // The pointer is emptied as the arrow goes back, so a second click doesn't return it twice.
    if (_arrow) std::exchange(_arrow, nullptr)->ReturnToPool();
}
