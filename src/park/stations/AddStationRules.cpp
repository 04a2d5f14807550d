/*
 * Puts the rules for tubes, slides, stations of limited use, sunbeds, jacuzzis, carousels and
 * photo zones on the one object it is given, each as a component of its own.
 */
#include "park/stations/AddStationRules.h"

#include "engine/scene/Object.h"
#include "park/carousel/SCarouselBuilding.h"
#include "park/cleaning/SLimitedUseStation.h"
#include "park/jacuzzi/SJacuzziStation.h"
#include "park/photozone/SPhotozoneStation.h"
#include "park/slides/SSlideStation.h"
#include "park/sunbeds/SSunbedStation.h"
#include "park/tubes/STubeBuilding.h"
#include "park/tubes/STubeStation.h"

void AddStationRules(Object& rules) {
    rules.Add<STubeStation>();
    rules.Add<STubeBuilding>();
    rules.Add<SSlideStation>();
    rules.Add<SLimitedUseStation>();
    rules.Add<SSunbedStation>();
    rules.Add<SJacuzziStation>();
    rules.Add<SCarouselBuilding>();
    rules.Add<SPhotozoneStation>();
}
