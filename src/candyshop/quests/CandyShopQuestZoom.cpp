/*
 * Moves the camera to a building where a quest can be advanced, and opens its popup. When it
 * returns false, neither the camera nor the popup has been touched.
 */
#include "candyshop/quests/CandyShopQuestZoom.h"

#include <algorithm>

#include "candyshop/quests/CandyShopQuest.h"
#include "config/LevelConfig.h"
#include "core/stats/LevelStats.h"
#include "engine/content/Services.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"
#include "view/camera/CameraMover.h"
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"

static const ServiceKind<CandyShopQuestZoom> candyShopQuestZoomKind;

bool CandyShopQuestZoom::ZoomToQuest(const CandyShopQuestBase& quest) const {
    const StationSequence asked = quest.AskedStations(_needs->levelConfig._stationSequence);
    // The first station still below the asked level: with level 25 asked and stations at 25, 10
    // and 5, the second.
    auto next = std::ranges::find_if(asked, [&](StationType type) {
        return _needs->levelStats.Station(type).UpgradedLevelNumber.Get() < quest.AskedLevel();
    });
    // When all are high enough, the first one is shown. For an empty list begin is also end, which
    // the next check catches.
    if (next == asked.end()) next = asked.begin();
    const auto& buildings = _needs->mGame.LevelNow().Buildings;
    if (next == asked.end() || !buildings.contains(*next)) return false;
    const BuildingInfo& building = *buildings.at(*next);
    if (!building.BigUnlocked.Get()) return false;
    _needs->mCamera.CameraMover().BlendToTarget(
        _needs->mCamera.QuestCameraMover().GetCameraTarget(building.Stations.front()->Owner().Position()));
    building.BuildingComponent->ForceOpenPopup();
    return true;
}
