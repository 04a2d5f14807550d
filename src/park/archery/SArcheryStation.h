#pragma once
#include "park/archery/ArcheryStationInfo.h"
#include "park/selfservice/SPlaySpot.h"

class SArcheryStation : public SPlaySpot<ArcheryStationInfo> {
    double PlaySeconds() const override;
    Task<> Play(VisitorInfo* visitor, ArcheryStationInfo* spot) override;
    Task<> Shot(VisitorInfo* visitor, ArcheryStationInfo* spot);
    void ShowDirty(ArcheryStationInfo& spot, bool isDirty) const override;
    Vec3 Aim(const ArcheryStationInfo& spot) const;
};
