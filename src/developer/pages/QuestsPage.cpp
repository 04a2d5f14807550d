#include <stdexcept>

#include "config/LevelConfig.h"
#include "developer/DebugAction.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "progression/quests/IZoomTarget.h"
#include "view/camera/MCamera.h"

// To unlock a building or to upgrade it: both quests lead there alike.
static void ZoomToStation(Container& park, int place) {
    const std::vector<StationType>& sequence = park.Get<LevelConfig>()._stationSequence;
    if (place < 0 || place >= std::ssize(sequence))
        throw std::invalid_argument("the park's buildings are 0 to " + std::to_string(sequence.size() - 1));
    const StationType type = sequence[static_cast<std::size_t>(place)];
    const BuildingInfo& building = *park.Get<MGame>().LevelNow().Buildings.at(type);
    park.Get<MCamera>().QuestCameraMover().ZoomQuestCamera(IZoomTarget::CreateOutput(*building.BuildingComponent));
}

static const DebugPage questsPage("LevelQuests", {{"ZoomToStationByUnlock", ZoomToStation},
                                                  {"ZoomToStationByUpgrade", ZoomToStation}});
