#pragma once
#include "park/cleaning/SSelfServiceStation.h"
#include "park/sunbeds/SunbedStationInfo.h"

class SSunbedStation : public SSelfServiceStation<SunbedStationInfo> {
    Task<> Sit(VisitorInfo* visitor, SunbedStationInfo* sunbed) override;
    Task<> GetUp(VisitorInfo* visitor, SunbedStationInfo* sunbed) override;
};
