#pragma once
#include "core/systems/BaseSystem.h"
#include "park/buildings/BuildingInfo.h"

class GameConfig;
class GameStats;
class MGame;
class MTimer;
struct LevelStats;

// Counts the park's stars, and tells when every building is at the top.
class SLevelCompletedChecker : public BaseSystem<BuildingInfo> {
public:
    void Construct(MGame& game, const GameConfig& config, const MTimer& timer, GameStats& gameStats,
                   const LevelStats& levelStats);
    static constexpr auto Inject = &SLevelCompletedChecker::Construct;

private:
    Task<> OnSystemEnable() override;
    void OnInfoRegistered(BuildingInfo& building) override;
    Task<> Begin();
    void OnStarReceived(const BuildingInfo& building);
    void CountStars() const;
    void CheckCompletion(bool isRecorded) const;
    void RecordTime() const;

    MGame* _mGame = nullptr;
    const GameConfig* _config = nullptr;
    const MTimer* _mTimer = nullptr;
    GameStats* _gameStats = nullptr;
    const LevelStats* _levelStats = nullptr;
};
