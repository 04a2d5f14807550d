#include "park/carousel/CarouselBuildingInfo.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/stations/QueueInfo.h"
#include "park/stations/StationInfo.h"

static const ContentKind<CarouselStationInfo> carouselStationInfoKind;
static const ContentKind<CarouselBuildingInfo> carouselBuildingInfoKind;

void CarouselStationInfo::Construct() { StationInfo = Owner().Find<::StationInfo>(); }

void CarouselBuildingInfo::Construct() {
    EmployeeStation = Owner().FindBelow<StationInfo>();
    Queue = Owner().FindBelow<QueueInfo>();
    Stations = Owner().FindAllBelow<CarouselStationInfo>();
}

int CarouselBuildingInfo::OpenSeats() const {
    return static_cast<int>(std::count_if(Stations.begin(), Stations.end(), [](const CarouselStationInfo* seat) {
        return seat->StationInfo->IsUnlocked.Get();
    }));
}
