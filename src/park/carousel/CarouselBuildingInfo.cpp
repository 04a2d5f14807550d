#include "park/carousel/CarouselBuildingInfo.h"

#include <algorithm>

#include "park/queues/QueueInfo.h"
#include "park/stations/StationInfo.h"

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
