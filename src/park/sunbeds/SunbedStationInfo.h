#pragma once
#include "core/systems/BaseInfo.h"
#include "park/selfservice/SelfService.h"

// A sunbed: visitors sunbathe here. They sit down on its edge, lie for a while and get up.
class SunbedStationInfo : public BaseInfo<SunbedStationInfo>, public SelfService {
public:
    Ref<Object> SunbedSitPoint, SunbedVisitorPoint;

    void Construct() { BindTo(Owner()); }
    static constexpr auto Inject = &SunbedStationInfo::Construct;
};
BOOST_DESCRIBE_STRUCT(SunbedStationInfo, (SelfService), (SunbedSitPoint, SunbedVisitorPoint))
