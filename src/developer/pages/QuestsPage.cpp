/*
 * Tries out the quests' camera moves and completes quests by hand. The two zoom buttons differ
 * only in the point they look at, so they share ZoomToStation and hand it the method that yields
 * that point. Mind the counting: buildings go from 0, quests from 1.
 */
#include <stdexcept>

#include "config/LevelConfig.h"
#include "developer/DebugAction.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "progression/quests/IZoomTarget.h"
#include "progression/quests/MLevelQuest.h"
#include "view/camera/MCamera.h"

// The target is a pointer to a member function, called on the building once it has been found.
static void ZoomToStation(Container& park, int place, Vec3 (BuildingComponent::*target)() const) {
    const std::vector<StationType>& sequence = park.Get<LevelConfig>()._stationSequence;
    // Both ends are checked before the cast, as -1 would turn into a huge index. With six
    // buildings, 0 to 5 pass.
    if (place < 0 || place >= std::ssize(sequence))
        throw std::invalid_argument("the park's buildings are 0 to " + std::to_string(sequence.size() - 1));
    const StationType type = sequence[static_cast<std::size_t>(place)];
    BuildingComponent& building = *park.Get<MGame>().LevelNow().Buildings.at(type)->BuildingComponent;
    park.Get<MCamera>().QuestCameraMover().ZoomQuestCamera(IZoomTarget::CreateOutput((building.*target)(), building));
}

static void ZoomToUnlock(Container& park, int place) {
    ZoomToStation(park, place, &BuildingComponent::OnUnlockZoomTarget);
}
static void ZoomToUpgrade(Container& park, int place) {
    ZoomToStation(park, place, &BuildingComponent::OnUpgradeZoomTarget);
}

static void CompleteQuest(Container& park, int place) { // from 1, as the player sees them
    const std::vector<Quest*> shown = park.Get<MLevelQuest>().ShownQuests();
    // Fewer quests than ShownAtOnce may be left, so the real count is checked too; the lower end
    // rests on the page's range, which starts at 1.
    if (place > std::ssize(shown)) throw std::invalid_argument("only " + std::to_string(shown.size()) + " are shown");
    // Place 2 is shown[1].
    shown[static_cast<std::size_t>(place - 1)]->FakeComplete();
}

static const DebugPage questsPage("LevelQuests", {{"ZoomToStationByUnlock", ZoomToUnlock},
                                                  {"ZoomToStationByUpgrade", ZoomToUpgrade},
                                                  {"CompleteQuest", CompleteQuest, {1, MLevelQuest::ShownAtOnce}}});
