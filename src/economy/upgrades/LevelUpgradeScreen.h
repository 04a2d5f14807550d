#pragma once
#include <span>
#include <vector>

#include "engine/content/Templates.h"
#include "ui/base/IMovablePointOwner.h"
#include "ui/base/Window.h"

class BaseLevelUpgrade;
class Button;
class GameStats;
class Label;
class LayoutGroup;
class LevelConfig;
class LevelUpgradeRecord;
class MAudio;
class MInterstitials;
class MLevelUpgrades;
class MPool;
class MRemoteConfig;
class MVibration;
class PrefsManager;
class Rect;
class ScrollView;
class UIArrow;
class UpgradeThanks;
struct LevelStats;

enum class LevelUpgradeScreenMode { Standard = 0, Short = 1 }; // short: something else has room below the list

// Sells what makes the whole park better. On the first visit an arrow shows how: it can't be left before something was
// bought.
class LevelUpgradeScreen : public Window, public IMovablePointOwner {
public:
    using Super = Window;

    Ref<ScrollView> _scrollRect;
    Ref<LayoutGroup> _contentTf; // the records
    TemplateOf<LevelUpgradeRecord> _record;
    int _maxLoadedRecordCount = 30; // at once; the next follows when one is bought
    Ref<Object> _closeButtonArrowParent;
    Ref<Button> _backButton;      // closes it by a tap beside the list, but not while the arrow is there
    Ref<Rect> _restOfList;        // what the records leave free
    Ref<Object> _maxUpgradeLabel; // nothing or little is left to buy; shown where there is room for it,
    Ref<Label> _praise;
    Ref<Label> _whatIsLeft;                                      // with what else there is to do
    std::vector<Ref<Object>> _whenFewAreLeft, _whenAllAreBought; // pictures for that
    Ref<Rect> _friends; // one of the latter, which is as high as there is room for
    TemplateOf<UIArrow> _arrowTemplate;
    Ref<Rect> _body;
    float _spaceBelowWhenShort = 0; // units
    Ref<Rect> _movablePoint, _closeButtonRect;

    Signal<const Object*> RecordBought; // with the button that was pressed, before its record goes
    Signal<> AnimationEnded;            // it has come
    Signal<> LateClosed;

    WindowType _windowType() const override { return {"LevelUpgradesWindow"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"LevelUpgradesScreen", 35}}; }
    void CloseByButton() override;
    void SetExitLocked(bool isLocked); // by a lesson; the cross isn't there meanwhile
    bool IsExitLocked() const { return _isExitLocked; }
    Rect& MovablePoint() override { return *_movablePoint; }
    const Rect& CloseButtonRect() const { return *_closeButtonRect; }
    const std::vector<LevelUpgradeRecord*>& Records() const { return _records; }
    std::span<BaseLevelUpgrade* const> DisplayedUpgrades() const; // that it would show now
    void TransformTo(LevelUpgradeScreenMode mode);

private:
    void OnOpened() override;
    void OnClosed() override;
    void FadeIn() override;
    void FitBody() const; // it ends below a whole record, or hugs a short list
    void LeaveRoom(float above, float below) const;
    float HeightOfList() const;
    float HeightOfCutRecord(float seen) const;
    void CreateRecord(const BaseLevelUpgrade& upgrade);
    void FreeRecord(LevelUpgradeRecord& record);
    void OnRecordBought(LevelUpgradeRecord& record);
    void UpdateList();
    void ArrangeRecords();
    void Praise() const;
    void FillRest() const;
    bool CanBuildingsGrow() const;
    void BeginFirstLesson();
    void HideTutorialArrow();
    const std::vector<BaseLevelUpgrade*>& UncompletedUpgrades() const;

    friend Container;
    struct Needs {
        MLevelUpgrades& mLevelUpgrades;
        const UpgradeThanks& upgradeThanks;
        MPool& mPool;
        MVibration& mVibration;
        MAudio& mAudio;
        const GameStats& gameStats;
        const LevelStats& levelStats;
        const LevelConfig& levelConfig;
        PrefsManager& prefsManager;
        MInterstitials& mInterstitials;
        const MRemoteConfig& mRemoteConfig;
    };
    Given<Needs> _needs;
    std::vector<LevelUpgradeRecord*> _records;
    LevelUpgradeScreenMode _mode = LevelUpgradeScreenMode::Standard;
    UIArrow* _arrow = nullptr;                    // points at the first record, then at the way out
    std::vector<const BaseLevelUpgrade*> _bought; // since it opened
    bool _isExitLocked = false;
};
BOOST_DESCRIBE_STRUCT(LevelUpgradeScreen, (),
                      (_scrollRect, _contentTf, _record, _maxLoadedRecordCount, _closeButtonArrowParent, _backButton,
                       _restOfList, _maxUpgradeLabel, _praise, _whatIsLeft, _whenFewAreLeft, _whenAllAreBought,
                       _friends, _arrowTemplate, _body, _spaceBelowWhenShort, _movablePoint, _closeButtonRect))
