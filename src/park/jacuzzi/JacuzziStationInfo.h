#pragma once
#include "core/systems/BaseInfo.h"
#include "park/selfservice/SelfService.h"

// A jacuzzi with one seat in the water.
class JacuzziStationInfo : public BaseInfo<JacuzziStationInfo>, public SelfService {
public:
    Ref<Object> JacuzziVisitorPoint;
    bool UseSkinOffset = false; // its third look seats visitors 1 unit higher

    void Construct() { BindTo(Owner()); }
    static constexpr auto Inject = &JacuzziStationInfo::Construct;
};
BOOST_DESCRIBE_STRUCT(JacuzziStationInfo, (SelfService), (JacuzziVisitorPoint, UseSkinOffset))
