#pragma once
#include <boost/describe.hpp>

#include "core/systems/BaseSystem.h"

class Animator;
class SlideStationInfo;

// A slide whose rides end on a trampoline.
class TrampolineStationInfo : public BaseInfo<TrampolineStationInfo> {
public:
    Ref<::SlideStationInfo> SlideStationInfo;
    Ref<Animator> Mat;
};
BOOST_DESCRIBE_STRUCT(TrampolineStationInfo, (), (SlideStationInfo, Mat))

// Has visitors jump.
class STrampolineStation : public BaseSystem<TrampolineStationInfo> {
    void OnInfoRegistered(TrampolineStationInfo& trampoline) override;
};
