#include "park/slides/SlideStationInfo.h"

#include "park/slides/SlideIncomeInfo.h"
#include "park/stations/StationInfo.h"

void SlideStationInfo::Construct() {
    StationInfo = Owner().Find<::StationInfo>();
    if (!SlideIncomeInfo) SlideIncomeInfo = Owner().Find<::SlideIncomeInfo>();
}
