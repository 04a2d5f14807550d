/*
 * Fits the shared course of self-service to tanning booths, with its own way in, start of use and
 * way out, and answers no to TellsOfItsStart.
 */
#pragma once
#include "park/selfservice/SSelfServiceStation.h"
#include "park/tanning/TanningStationInfo.h"

class STanningStation : public SSelfServiceStation<TanningStationInfo> {
    bool TellsOfItsStart() const override { return false; }
    Task<> Sit(VisitorInfo* visitor, TanningStationInfo* booth) override;
    void OnUseBegins(TanningStationInfo& booth, double seconds) override;
    Task<> GetUp(VisitorInfo* visitor, TanningStationInfo* booth) override;
};
