/*
 * Shows the island and name of the park being entered whenever it is enabled, or hides its view if
 * no arrival is expected.
 */
#include "progression/map/ComingPark.h"

#include "config/GameConfig.h"
#include "core/stats/GameStats.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "progression/map/ParkArrival.h"

static const ContentKind<ComingPark> comingParkKind;

void ComingPark::Enable() {
    const bool isComing = ParkArrival::IsExpected(_needs->prefsManager);
    _view->SetActive(isComing);
    if (!isComing) return;
    // The level number already means the new park here, so nothing is added to it.
    const LevelConfig& park = _needs->gameConfig.GetLevelConfig(_needs->gameStats.LevelNumber());
    _island->SetModel(park._levelSprite.name);
    _name->SetTerm(park._uniqueLevelName);
}
