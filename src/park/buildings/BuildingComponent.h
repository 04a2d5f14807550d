#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <optional>

#include "config/stations/StationType.h"
#include "engine/reactive/Reactive.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Component.h"
#include "ui/queue/IQueuedEvent.h"

class BuildingInfo;
class BuildingUI;
class GameConfig;
class GameStats;
class LevelConfig;
class MAudio;
class MGame;
class MSpeed;
class ObjectAnimator;
class QueuedEventsController;
class RunningLevel;
class SkinController;
struct BuildingStatsConfig;
struct IBuildingBalanceConfig;
struct LevelStats;
struct UpgradedStationStat;

enum class Improvement { Some, Great, Fabulous };

// What a building earns and costs, and how it is built and upgraded. Its level is kept with the park's statistics.
class BuildingComponent : public Component, public IQueuedEventsHolder {
public:
    Ref<Object> _lockedView, _unlockedView;                // its looks before and after it is built
    Ref<ObjectAnimator> _unlockAnimator;                   // how it appears; at once when left out
    Ref<Object> _onUpgradeZoomTarget, _onUnlockZoomTarget; // where quests look at it; at its middle when left out
    float _zoomCoefficient = 0.2f;                         // from how far; 0: as near as possible, 1: as far
    bool _triggerStarEvent = true;                         // its new stars fly to the counter; else they only count

    Signal<> EventActivated;    // it stood already when the park started
    Signal<> EventUpgraded;     // one level up, from 0 to 1 too
    Signal<> EventStarReceived; // an upgrade reached a star
    Signal<> EventStarTakenIntoAccount;
    Signal<> EventPopupForced, EventCelebrated; // for what is seen over it
    Signal<Improvement> EventImproved;          // by an upgrade of the park, which the player sees now

    void Construct(const LevelConfig& levelConfig, const RunningLevel& runningLevel, LevelStats& levelStats);
    static constexpr auto Inject = &BuildingComponent::Construct;

    ::StationType StationType() const;
    int CurrentLvl() const;
    const Reactive<int>& ReactiveCurrentLvl() const;
    double CurrentIncome() const;     // of one service
    double NextUpgradeCost() const;   // at level 0, of building it
    float ProcessingDuration() const; // seconds of one service, at the speed in force
    virtual float RawProcessingDuration() const;
    const Reactive<bool>& ReactiveCanUnlock() const { return _canUnlock->Value(); }
    const Reactive<bool>& ReactiveCanUpgrade() const { return _canUpgrade->Value(); }
    static float GetAutoMultiplier(int currentLevel, const GameConfig& gameConfig); // doubles with each star

    // Whoever calls these has taken the money.
    void Unlock();
    void Upgrade();

    Vec3 OnUpgradeZoomTarget() const { return MiddleOr(_onUpgradeZoomTarget); }
    Vec3 OnUnlockZoomTarget() const { return MiddleOr(_onUnlockZoomTarget); }

    void ForceOpenPopup() const { EventPopupForced.Raise(); } // the window that fits it, as if it had been tapped
    void SetTutorialView(bool showLockedView);
    void SwitchView(bool showUnlocked, bool showLocked);
    void Celebrate() const { EventCelebrated.Raise(); } // with confetti

    BuildingUI* UnlockUI = nullptr; // what the player taps follows it; none on a building without an interface
    BuildingUI* UpgradeUI = nullptr;
    ::BuildingInfo* BuildingInfo = nullptr;
    ::SkinController* SkinController = nullptr;
    int StationIndex = -1; // its place in the order of building

    void Start() override;

protected:
    virtual void ApplyStats() {} // its income has changed

private:
    class UnlockEvent;
    Vec3 MiddleOr(const Ref<Object>& target) const;
    void Activate();
    void PlayUnlock();
    void OnSkinSelectionEndedByUnlock();

    friend Container;
    struct Needs {
        const GameConfig& gameConfig;
        const GameStats& gameStats;
        const MSpeed& mSpeed;
        MGame& mGame;
        MAudio& mAudio;
        QueuedEventsController& queuedEventsController;
    };
    Given<Needs> _needs;
    const BuildingStatsConfig* _upgradesConfig = nullptr;
    const IBuildingBalanceConfig* _valueConfig = nullptr;
    std::shared_ptr<UpgradedStationStat> _stat;
    std::optional<Derived<bool>> _canUnlock, _canUpgrade;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(BuildingComponent, (),
                      (_lockedView, _unlockedView, _unlockAnimator, _onUpgradeZoomTarget, _onUnlockZoomTarget,
                       _zoomCoefficient, _triggerStarEvent))
