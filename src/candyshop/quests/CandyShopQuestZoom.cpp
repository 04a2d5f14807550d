#include "candyshop/quests/CandyShopQuestZoom.h"

#include <algorithm>

#include "candyshop/quests/CandyShopQuest.h"
#include "config/LevelConfig.h"
#include "core/stats/LevelStats.h"
#include "engine/content/Services.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "progression/quests/IZoomTarget.h"
#include "view/camera/MCamera.h"

static const ServiceKind<CandyShopQuestZoom> candyShopQuestZoomKind;

bool CandyShopQuestZoom::ZoomToQuest(const CandyShopQuestBase& quest) const {
    const StationSequence asked = quest.AskedStations(_needs->levelConfig._stationSequence);
    auto next = std::ranges::find_if(asked, [&](StationType type) {
        return _needs->levelStats.Station(type).UpgradedLevelNumber.Get() < quest.AskedLevel();
    });
    if (next == asked.end()) next = asked.begin();
    const auto& buildings = _needs->mGame.LevelNow().Buildings;
    if (next == asked.end() || !buildings.contains(*next)) return false;
    _needs->mCamera.QuestCameraMover().ZoomQuestCamera(
        IZoomTarget::CreateOutput(*buildings.at(*next)->BuildingComponent));
    return true;
}
