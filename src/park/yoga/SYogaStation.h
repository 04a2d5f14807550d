/*
 * Fits the self-service station to yoga, with its own way to sit down and get up.
 */
#pragma once
#include "park/selfservice/SSelfServiceStation.h"
#include "park/yoga/YogaStationInfo.h"

class SYogaStation : public SSelfServiceStation<YogaStationInfo> {
    Task<> Sit(VisitorInfo* visitor, YogaStationInfo* mat) override;
    void ShowGettingUp(CharacterAnimator& animator) const override { animator.SetYogaUp(); }
};
