#include "progression/map/ComingPark.h"

#include "config/LevelConfig.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "progression/map/ParkArrival.h"

static const ContentKind<ComingPark> comingParkKind;

void ComingPark::Enable() {
    const bool isComing = ParkArrival::IsExpected(_needs->prefsManager);
    _view->SetActive(isComing);
    if (!isComing) return;
    _island->SetModel(_needs->levelConfig._levelSprite.name);
    _name->SetTerm(_needs->levelConfig._uniqueLevelName);
}
