#pragma once
#include "candyshop/event/MCandyShopEvent.h"

class CandyShopDifficulty;
class CandyShopProgress;
class EventMGame;
class LevelConfig;
class LevelStatsLoadSaver;
class MCalendar;
class RunningLevel;
struct GameStartMemory;
struct GlobalBuffStats;
struct LevelStats;

// The candy event as the bay itself knows it: it takes place as long as the player is there. Who comes for the first
// time finds the money for the first sweet.
class EventCandyShopSceneModule : public MCandyShopEvent {
public:
    using Super = MCandyShopEvent;

    void Construct(EventMGame& game, GameStartMemory& memory, MCalendar& calendar);
    static constexpr auto Inject = &EventCandyShopSceneModule::Construct;

    void Travel() override;

private:
    void Begin(EventMGame& game);
    void CheckDate();
    void AddStartMoney();
    void TopUpMoney();
    double FirstPrice() const;
    void OnCompleted();

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        const LevelConfig& levelConfig;
        const RunningLevel& runningLevel;
        LevelStats& levelStats;
        LevelStatsLoadSaver& levelStatsLoadSaver;
        const GlobalBuffStats& globalBuffStats;
        CandyShopDifficulty& candyShopDifficulty;
        CandyShopProgress& candyShopProgress;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(EventCandyShopSceneModule, (), ())
