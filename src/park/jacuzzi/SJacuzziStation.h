#pragma once
#include "park/cleaning/SSelfServiceStation.h"
#include "park/jacuzzi/JacuzziStationInfo.h"

class SJacuzziStation : public SSelfServiceStation<JacuzziStationInfo> {
    Task<> Sit(VisitorInfo* visitor, JacuzziStationInfo* jacuzzi) override;
    void ShowGettingUp(CharacterAnimator& animator) const override { animator.SetJacuzziUp(); }
};
