#pragma once
#include <boost/describe.hpp>

#include "core/systems/BaseSystem.h"

class SlideStationInfo;

// A slide whose rides end on a trampoline.
class TrampolineStationInfo : public BaseInfo<TrampolineStationInfo> {
public:
    Ref<::SlideStationInfo> SlideStationInfo;
};
BOOST_DESCRIBE_STRUCT(TrampolineStationInfo, (), (SlideStationInfo))

// Has visitors jump.
class STrampolineStation : public BaseSystem<TrampolineStationInfo> {
    void OnInfoRegistered(TrampolineStationInfo& trampoline) override;
};
