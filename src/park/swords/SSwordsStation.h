/*
 * Fits the shared course of play spots to the sword: how long a turn lasts, what happens in it and
 * how a dirty spot looks.
 */
#pragma once
#include "park/selfservice/SPlaySpot.h"
#include "park/swords/SwordStationInfo.h"

class SSwordsStation : public SPlaySpot<SwordStationInfo> {
    double PlaySeconds() const override;
    Task<> Play(VisitorInfo* visitor, SwordStationInfo* spot) override;
    Task<> Pull(VisitorInfo* visitor, SwordStationInfo* spot);
    void ShowDirty(SwordStationInfo& spot, bool isDirty) const override;
    void Take(const VisitorInfo& visitor, Object& thing) const;
};
