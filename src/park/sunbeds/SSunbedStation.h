/*
 * Fits the shared course of self-service to sunbeds, by its own ways to lie down and get up.
 */
#pragma once
#include "park/selfservice/SSelfServiceStation.h"
#include "park/sunbeds/SunbedStationInfo.h"

class SSunbedStation : public SSelfServiceStation<SunbedStationInfo> {
    Task<> Sit(VisitorInfo* visitor, SunbedStationInfo* sunbed) override;
    void ShowGettingUp(CharacterAnimator& animator) const override { animator.SetSunbedUp(); }
};
