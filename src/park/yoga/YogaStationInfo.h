/*
 * Makes a mat a self-service place with a point to sit on.
 */
#pragma once
#include "core/systems/BaseInfo.h"
#include "park/selfservice/SelfService.h"

// A mat on which visitors do yoga.
class YogaStationInfo : public BaseInfo<YogaStationInfo>, public SelfService {
public:
    // Gives both the seat's place and the rotation the visitor ends up with.
    Ref<Object> YogaSitPoint;

    void Construct() { BindTo(Owner()); }
    static constexpr auto Inject = &YogaStationInfo::Construct;
};
BOOST_DESCRIBE_STRUCT(YogaStationInfo, (SelfService), (YogaSitPoint))
