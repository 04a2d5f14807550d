/*
 * Gives the shared self-service station the jacuzzi's own way of sitting down and its own
 * animation for getting up.
 */
#pragma once
#include "park/jacuzzi/JacuzziStationInfo.h"
#include "park/selfservice/SSelfServiceStation.h"

class SJacuzziStation : public SSelfServiceStation<JacuzziStationInfo> {
    Task<> Sit(VisitorInfo* visitor, JacuzziStationInfo* jacuzzi) override;
    void ShowGettingUp(CharacterAnimator& animator) const override { animator.SetJacuzziUp(); }
};
