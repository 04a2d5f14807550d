#pragma once
#include <memory>

#include "progression/map/LevelsMapScreen.h"
#include "rewards/Reward.h"
#include "ui/queue/IQueuedEvent.h"

class LevelConfig;
class MapLeaderboardController;
class MGame;
class MInterstitials;
class MLevelQuest;
class MLevelUpgrades;
class MRemoteConfig;
class MSceneLoader;
class MUI;
class MVibration;
class ProgressEvents;
class QueuedEventsController;

// Prestige, the road to the next park: when the player may take it, the windows that lead there, and the step.
class MapController : public Component, public IQueuedEventsHolder {
public:
    std::unique_ptr<Reward> _reward; // so many times as the park says, for who goes on; none: there are no boxes

    Signal<> FirstLevelUp; // the player leaves the very first park

    bool CanLevelUp() const; // all buildings are at the top, and all quests done
    void LevelUp();          // on to the next park; asks nobody whether the player may
    void OnMapButtonClicked();

    void Wake() override;

private:
    class MapUIEvent;

    Task<> Begin();
    void SaveLevelUp();
    void OpenBusinessGrowth();
    void OpenMapLeaderboard() const;
    void PrepareWindow();
    Window& LevelUpWindow() const;
    void OpenWindowNow() const;
    int ParkBoxes() const;
    float LevelProgress() const;

    friend Container;
    struct Needs {
        MGame& mGame;
        MLevelQuest& mLevelQuest;
        MLevelUpgrades& mLevelUpgrades;
        MapLeaderboardController& mapLeaderboardController;
        const MapCyclePlaytimeCalculator& mapCyclePlaytimeCalculator;
        const LevelConfig& levelConfig;
        const GameConfig& gameConfig;
        GameStats& gameStats;
        PrefsManager& prefsManager;
        RewardEvents& rewardEvents;
        const MRemoteConfig& mRemoteConfig;
        MUI& mUI;
        MVibration& mVibration;
        ProgressEvents& progressEvents;
        MSceneLoader& mSceneLoader;
        MInterstitials& mInterstitials;
        QueuedEventsController& queuedEventsController;
    };
    Given<Needs> _needs;
    bool _useNewMap = true;
    Subscriptions _lifetime, _eventDisposable; // the latter while a window is prepared
};
BOOST_DESCRIBE_STRUCT(MapController, (), (_reward))
