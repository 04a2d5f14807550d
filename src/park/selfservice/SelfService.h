#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Object.h"

class LimitedUsesStationInfo;
class StationInfo;

// What all spots have that visitors use by themselves.
class SelfService {
public:
    float VisitorProcessingDuration = 5; // seconds of one use; the speed of the game doesn't shorten it
    Ref<Object> VisitorGetUpPoint;       // where a visitor stands afterwards; there when left out
    Ref<Object> _cleanView, _dirtyView;  // the one shows while the other doesn't

    ::LimitedUsesStationInfo* LimitedUsesStationInfo = nullptr;
    ::StationInfo* StationInfo = nullptr;

    void ShowDirty(bool isDirty) const;

protected:
    void BindTo(const Object& spot);
};
BOOST_DESCRIBE_STRUCT(SelfService, (), (VisitorProcessingDuration, VisitorGetUpPoint, _cleanView, _dirtyView))
