#include "economy/upgrades/UpgradeMenuButton.h"

#include "core/pool/MPool.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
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

void UpgradeMenuButton::Construct(MLevelUpgrades& levelUpgrades, MUI& ui, MPool& pool, Tweens& tweens,
                                  LevelStats& levelStats, const GameStats& gameStats, PrefsManager& prefs) {
    _mLevelUpgrades = &levelUpgrades;
    _mui = &ui;
    _mPool = &pool;
    _tweens = &tweens;
    _levelStats = &levelStats;
    _gameStats = &gameStats;
    _prefs = &prefs;
}

bool UpgradeMenuButton::IsArrowShown() const { return _prefs->HasKey(PrefKeys::UpgradeMenuTutorialArrowShown); }
bool UpgradeMenuButton::IsArrowClosed() const { return _prefs->HasKey(PrefKeys::UpgradeMenuTutorialArrowClosed); }

void UpgradeMenuButton::Subscribe() {
    _openedDisposable.Add(_levelStats->Money.SubscribeChanges([this](double) { UpdateIndicator(); }));
    _openedDisposable.Add(_mLevelUpgrades->UpgradesListUpdated.Subscribe([this] { UpdateIndicator(); }));
    _openedDisposable.Add(_lockableButton->OnClick().Subscribe([this] { OnClicked(); }));
    UpdateIndicator();
    CheckForArrow();
}

void UpgradeMenuButton::Unsubscribe() {
    _openedDisposable.Clear();
    _tutorialDisposable.Clear();
}

// The list's order counts, not what is cheapest.
void UpgradeMenuButton::UpdateIndicator() {
    const auto& upgrades = _mLevelUpgrades->LevelUpgradeSaveLoader().UncompletedUpgrades;
    SetMarker(!upgrades.empty() && _levelStats->Money.Get() >= upgrades.front()->Cost());
}

bool UpgradeMenuButton::CanUpgrade(double money) const {
    const auto& upgrades = _mLevelUpgrades->LevelUpgradeSaveLoader().UncompletedUpgrades;
    return !upgrades.empty() && money >= upgrades.front()->Cost() &&
           _levelStats->Station(StationType::Slide).UpgradedLevelNumber.Get() > 0;
}

void UpgradeMenuButton::CheckForArrow() {
    if (_mLevelUpgrades->LevelUpgradeSaveLoader().AnyBought() || _gameStats->LevelNumber() > 0) {
        _prefs->SetInt(PrefKeys::UpgradeMenuTutorialArrowShown, 1);
        _prefs->SetInt(PrefKeys::UpgradeMenuTutorialArrowClosed, 1);
        return;
    }
    if (IsArrowClosed()) return;
    if (IsArrowShown()) return ShowTutorialArrow();
    SetVisible(false);
    _tutorialDisposable.Add(First(
        _levelStats->Money, [this](double money) { return CanUpgrade(money); }, [this](double) { ShowFirstTime(); }));
}

void UpgradeMenuButton::ShowFirstTime() {
    ShowTutorialArrow();
    SetVisible(true);
    Object& view = _view->Owner();
    const Vec3 size = view.LocalScale();
    _tweens->Scale(view, size, 0.5).From(size * 0.4f).With(Ease::OutBack);
}

void UpgradeMenuButton::SetVisible(bool on) {
    _view->_alpha = on ? 1 : 0;
    _view->_isInteractable = _view->_takesTouches = on;
}

void UpgradeMenuButton::ShowTutorialArrow() {
    if (_arrow || IsArrowClosed() || _gameStats->LevelNumber() > 0) return;
    _prefs->SetInt(PrefKeys::UpgradeMenuTutorialArrowShown, 1);
    _arrow = &_mPool->Get(_arrowTemplate, {.parent = _tutorialArrowParent.Get(), .localPosition = Vec3(0)});
}

void UpgradeMenuButton::OnClicked() {
    _mui->PooledUI().CloseWindows<UIBuildingWindow>();
    _mui->ShowWindowByFade<LevelUpgradeScreen>();
    _prefs->SetInt(PrefKeys::UpgradeMenuTutorialArrowClosed, 1);
    if (_arrow) std::exchange(_arrow, nullptr)->ReturnToPool();
}
