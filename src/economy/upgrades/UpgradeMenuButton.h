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

    bool CanUpgrade(double money) const;
    ::LockableButton& LockableButton() const { return *_lockableButton; }

private:
    void Subscribe() override;
    void Unsubscribe() override;
    bool IsArrowShown() const;
    bool IsArrowClosed() const;
    void UpdateIndicator();
    bool CanPayNext(double money) const;
    void CheckForArrow();
    void ShowFirstTime();
    void SetVisible(bool on);
    void ShowTutorialArrow();
    void OnClicked();

    friend Container;
    struct Needs {
        MLevelUpgrades& mLevelUpgrades;
        MUI& mUI;
        MPool& mPool;
        Tweens& tweens;
        LevelStats& levelStats;
        const GameStats& gameStats;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    UIArrow* _arrow = nullptr;
    Subscriptions _openedDisposable, _tutorialDisposable;
};
BOOST_DESCRIBE_STRUCT(UpgradeMenuButton, (MarkableButton),
                      (_lockableButton, _tutorialArrowParent, _view, _arrowTemplate))
