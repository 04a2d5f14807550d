#include "app/benchmarks/AimWatch.h"

#include <algorithm>

#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "core/stats/LevelStats.h"
#include "engine/scene/Scene.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "progression/quests/MLevelQuest.h"

AimWatch::AimWatch(Game& game) : _game(game), _zone(game.process.container.Get<LevelStats>().StarsLevel.Get()) {}

void AimWatch::Look(double incomePerSecond) {
    NotePrices(incomePerSecond);
    NoteQuest();
}

void AimWatch::NotePrices(double incomePerSecond) {
    const int open = _game.process.container.Get<LevelStats>().StarsLevel.Get();
    const auto& zones = SensiblePlayer::FindPark(_game)->container.Get<MGame>().LevelNow().LevelProgression();
    const auto& all = zones->_buildingUnlockDatas;
    while (_zone < open) {
        if (static_cast<std::size_t>(++_zone) >= all.size()) continue; // a star level without one
        const BuildingInfo& first =
            *all[static_cast<std::size_t>(_zone)].LevelProgressionBuildingInfos.front()->BuildingInfo;
        _prices[std::to_string(_zone + 1) + ": " + first.Owner().name] =
            first.BuildingComponent->NextUpgradeCost() / std::max(incomePerSecond, 0.01) / 60;
    }
}

void AimWatch::NoteQuest() {
    Container& park = SensiblePlayer::FindPark(_game)->container;
    const std::vector<Quest*> shown = park.Get<MLevelQuest>().ShownQuests();
    const Quest* first = shown.empty() ? nullptr : shown.front();
    const double now = _game.process.clock.GameTime();
    if (first != std::exchange(_shown, first)) _shownSince = now;
    if (!first || first->IsCompleted() || park.Get<MGame>().LevelCompleted.Get()) return;
    if (const double minutes = (now - _shownSince) / 60; minutes > _oldest.minutes)
        _oldest = {first->Description(), minutes};
}
