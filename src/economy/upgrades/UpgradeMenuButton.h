#pragma once
#include "engine/content/Templates.h"
#include "engine/reactive/Subscription.h"
#include "ui/elements/MarkableButton.h"

class CanvasGroup;
class GameStats;
class LockableButton;
class MLevelUpgrades;
class MPool;
class MUI;
class PrefsManager;
class Tweens;
class UIArrow;
struct LevelStats;

// Leads to the level upgrades, from the main screen. The marker says that the next one can be paid. In the first park
// the button appears with the money for the first one, and an arrow points at it until it is used.
class UpgradeMenuButton : public MarkableButton {
public:
    Ref<::LockableButton> _lockableButton;
    Ref<Object> _tutorialArrowParent;
    Ref<CanvasGroup> _view; // all that shows of it
    TemplateOf<UIArrow> _arrowTemplate;

    void Construct(MLevelUpgrades& levelUpgrades, MUI& ui, MPool& pool, Tweens& tweens, LevelStats& levelStats,
                   const GameStats& gameStats, PrefsManager& prefs);
    static constexpr auto Inject = &UpgradeMenuButton::Construct;

    bool CanUpgrade(double money) const;
    ::LockableButton& LockableButton() const { return *_lockableButton; }

private:
    void Subscribe() override;
    void Unsubscribe() override;
    bool IsArrowShown() const;
    bool IsArrowClosed() const;
    void UpdateIndicator();
    void CheckForArrow();
    void ShowFirstTime();
    void SetVisible(bool on);
    void ShowTutorialArrow();
    void OnClicked();

    MLevelUpgrades* _mLevelUpgrades = nullptr;
    MUI* _mui = nullptr;
    MPool* _mPool = nullptr;
    Tweens* _tweens = nullptr;
    LevelStats* _levelStats = nullptr;
    const GameStats* _gameStats = nullptr;
    PrefsManager* _prefs = nullptr;
    UIArrow* _arrow = nullptr;
    Subscriptions _openedDisposable, _tutorialDisposable;
};
BOOST_DESCRIBE_STRUCT(UpgradeMenuButton, (MarkableButton),
                      (_lockableButton, _tutorialArrowParent, _view, _arrowTemplate))
