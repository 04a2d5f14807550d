#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "engine/widgets/drawing/Icon.h"
#include "park/buildings/UIBuildingWindow.h"
#include "ui/queue/IQueuedEvent.h"

class BuildingPurchases;
class CountsUp;
class GameConfig;
class GameStats;
class Grid;
class Image;
class Label;
class LockableButton;
class MAudio;
class MGame;
class MIncome;
class MInterstitials;
class MLevelUpgrades;
class MRemoteConfig;
class MSpeed;
class MoreAdsForGoogle;
class Panel;
class QueuedEventsController;
class Texts;
class UpgradeCheer;
struct LevelStats;

struct UpgradeWindowStarConfig { // a row of stars
    int StarsSectionAmount = 0;
    Color StarsColor{1};
};
BOOST_DESCRIBE_STRUCT(UpgradeWindowStarConfig, (), (StarsSectionAmount, StarsColor))

// Upgrades a building, level by level, and shows how far it is to its next star.
class UIBuildingUpgradeWindow : public UIBuildingWindow, public IQueuedEventsHolder {
public:
    using Super = UIBuildingWindow;

    Ref<::HoldableBuyButton> _upgradeButton;
    Ref<Label> _level, _caption, _income, _processingDuration;
    Ref<CountsUp> _incomeCounter;
    Ref<Panel> _progressBar;   // to the next star
    Ref<Rect> _closedProgress; // the part of it that only the next zone opens
    Vec2 _progressWidths{0};   // beside what the next star brings, and without that
    Ref<Object> _finished;     // in place of the button at the highest level for now
    Ref<Label> _moreToCome;    // says there which star level allows more
    Ref<Grid> _stars;
    TemplateOf<Image> _starIcon;
    IconName _lockedStar, _unlockedStar, _maxStar;
    std::vector<UpgradeWindowStarConfig> _eventStarConfigs; // where a building earns many: a row after the other
    Ref<Object> _rewards, _gemOrigin;                       // what the next star brings, and of that the gems
    Ref<CanvasGroup> _newStationPopup, _bonusPopup;
    Ref<LockableButton> _skinSelectionButton;
    Ref<UpgradeCheer> _cheer;

    void Construct();
    static constexpr auto Inject = &UIBuildingUpgradeWindow::Construct;

    WindowType _windowType() const override { return {"BuildingUpgradeWindow"}; }
    void Init(BuildingComponent& building, Object& pivot, Alignment alignment) override;
    std::string SourceType() const override;
    Vec3 LastStarPosition() const override;
    void ResetBoughtFlag() { _boughtAnything = false; } // something else closes it: no ad break then

    static float ProgressToStar(int level, int most, const std::vector<int>& starLevels);
    static float ClosedProgress(int level, int most, const std::vector<int>& starLevels); // how much of that is too far

private:
    class SkinReselectionEvent;
    struct StarRow {
        int shown = 0, lit = 0;
        const UpgradeWindowStarConfig* section = nullptr; // none: these are all that can be reached now
    };
    void OnOpened() override;
    void OnClosed() override;
    void SubscribeEvents() override;
    void UpdateView();
    StarRow Stars() const;
    void ShowStars();
    void ShowPrice();
    double Income() const; // as it is shown
    bool Buy();
    void OnBought();
    void CelebrateStar();
    void ShowBonusPopup(CanvasGroup& popup, double delay);
    int CurrentStars() const;
    bool CanShowRewards() const;
    bool CanChangeSkin() const;

    friend Container;
    struct Needs {
        MUI& mUI;
        const GameConfig& gameConfig;
        GameStats& gameStats;
        LevelStats& levelStats;
        MGame& mGame;
        const BuildingPurchases& buildingPurchases;
        MLevelUpgrades& mLevelUpgrades;
        QueuedEventsController& queuedEventsController;
        const MIncome& mIncome;
        const MSpeed& mSpeed;
        MInterstitials& mInterstitials;
        const MoreAdsForGoogle& moreAdsForGoogle;
        const MRemoteConfig& mRemoteConfig;
        Texts& texts;
        Templates& templates;
        MAudio& mAudio;
        MVibration& mVibration;
    };
    Given<Needs> _needs;
    std::vector<Image*> _starIcons; // one for each star level after the first
    int _starsLevel = 0;            // of the park, before the last purchase
    double _incomeBefore = 0;       // that
    bool _boughtAnything = false;   // since it opened
};
BOOST_DESCRIBE_STRUCT(UIBuildingUpgradeWindow, (UIBuildingWindow),
                      (_upgradeButton, _level, _caption, _income, _incomeCounter, _processingDuration, _progressBar,
                       _closedProgress, _progressWidths, _finished, _moreToCome, _stars, _starIcon, _lockedStar,
                       _unlockedStar, _maxStar, _eventStarConfigs, _rewards, _gemOrigin, _newStationPopup, _bonusPopup,
                       _skinSelectionButton, _cheer))
