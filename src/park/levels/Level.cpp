/*
 * Holds a park's buildings by station type and picks the progression that the park runs on.
 * Injection stores the shared objects and decides on the short balance; Wake then starts the
 * chosen progression with them, so injection has to come first.
 */
#include "park/levels/Level.h"

#include "config/GameConfig.h"
#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/stats/LevelStats.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "view/camera/CameraMovementBoundaries.h"

static const ContentKind<Level> levelKind;

// Remote flags can shorten only the first two parks, each with its own key; later ones always use
// the standard balance.
static bool UsesShortBalance(const GameConfig& gameConfig, const LevelConfig& levelConfig,
                             const MRemoteConfig& remoteConfig) {
    switch (gameConfig.GetRawIndex(levelConfig)) {
        case 0:
            return remoteConfig.GetBooleanValue(RemoteKeys::UseEasierLevelUpgradeBalanceToFirst);
        case 1:
            return remoteConfig.GetBooleanValue(RemoteKeys::UseShortLevelUpgradeBalanceToSecond);
        default:
            return false;
    }
}

void Level::InjectionConstruct(const MRemoteConfig& remoteConfig, const GameConfig& gameConfig,
                               const LevelConfig& levelConfig, LevelStats& levelStats, MGame& game) {
    _levelStats = &levelStats;
    _useShortBalance = UsesShortBalance(gameConfig, levelConfig, remoteConfig);
    _game = &game;
}

void Level::Wake() {
    if (LevelProgression()) LevelProgression()->Construct(*_game, *_levelStats);
}

::LevelProgression* Level::LevelProgression() const {
    // Without a short progression the standard one serves, whatever the flag says. The result can
    // be null, which Wake checks.
    return (_useShortBalance && _shortLevelProgression ? _shortLevelProgression : _levelProgression).Get();
}

void Level::RegisterBuilding(BuildingInfo& building) {
    // Registering the same building again is harmless. A different one of the same type throws,
    // and the first stays in the map.
    if (const auto [it, isNew] = Buildings.try_emplace(building.StationType(), &building); it->second != &building)
        throw std::logic_error("two buildings of one kind: " + it->second->Owner().name + ", " + building.Owner().name);
}

bool Level::IsOpen(StationType type) const {
    const auto building = Buildings.find(type);
    // A type that no building has registered counts as closed.
    return building != Buildings.end() && building->second->IsActive.Get();
}

int Level::ActiveBuildings() const { return _game->ActiveStations.Get(); }
