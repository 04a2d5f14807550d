#pragma once
#include <functional>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"

class Application;
class BuildingComponent;
class Clock;
class GameStats;
class Level;
class LevelConfig;
class MAfkTimer;
class MBackMusic;
class MPrefabLoader;
class ParkSession;
class PrefsManager;
class ProgressEvents;
class Templates;
struct GlobalBuffStats;
struct LevelStats;

// The running park: its level, what it counts, and the signals of its life that the rest of the game follows.
class MGame : public Component {
public:
    Signal<> BeforeGameLoading, GameLoaded, GamePaused, GameResumedAgain, LevelUpped;
    Signal<float> GameTicked; // each step, with its unscaled seconds
    Signal<BuildingComponent*> BuildingUnlocking;
    Signal<> VisitorServed;   // any visitor, anywhere
    Signal<> CharacterPushed; // anybody, by a tap or without one

    Reactive<Level*> CurrentLevel; // none until it is made
    Level& LevelNow() const;       // the same for who can't do without: throws while there is none
    Reactive<int> ActiveStations;  // buildings that have opened
    Reactive<int> LevelStarsAmount;
    Reactive<bool> StarsAmountInitialized; // the stars were counted once
    Reactive<bool> LevelCompleted;         // every building is at the top

    bool IsMaxStarLevel() const;

    // When the game is started, the park's first step decides: true when the player was in another park at the end, and
    // is on the way there. That one uncovers the screen then.
    std::function<bool()> GoesOnElsewhere;

    void Construct(Application& application);
    static constexpr auto Inject = &MGame::Construct;

    void Wake() override;
    void Update() override;
    void OnDestroy() override;

protected:
    virtual Task<> CheckForEvent(); // the last thing as the park begins

private:
    void MakeLevel();
    void CacheFirstSession();
    Task<> AddStartMoney();
    void OnApplicationPause(bool pauseStatus);
    void OnLeft();
    Task<> SaveLastSeen();

    friend Container;
    struct Needs {
        const LevelConfig& levelConfig;
        MAfkTimer& mAfkTimer;
        ParkSession& parkSession;
        PrefsManager& prefsManager;
        const GameStats& gameStats;
        LevelStats& levelStats;
        const GlobalBuffStats& globalBuffStats;
        Templates& templates;
        const Clock& clock;
        ProgressEvents& progressEvents;
        MPrefabLoader& mPrefabLoader;
        MBackMusic& mBackMusic;
    };
    Given<Needs> _needs;
    Subscriptions _application;
    bool _paused = false;
};
