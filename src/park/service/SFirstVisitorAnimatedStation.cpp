/*
 * Poses a visitor as soon as it reaches its spot. Construct looks up the StationInfo, which must
 * be there before the system subscribes to its VisitorArrived. On arrival the system picks the
 * animation by its name and has the visitor step onto AnimationPoint.
 */
#include "park/service/SFirstVisitorAnimatedStation.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/Turning.h"
#include "park/speech/SpeechBubble.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<FirstVisitorAnimatedInfo> firstVisitorAnimatedInfoKind;
static const ContentKind<SFirstVisitorAnimatedStation> sFirstVisitorAnimatedStationKind;

void FirstVisitorAnimatedInfo::Construct() { StationInfo = Owner().Find<::StationInfo>(); }

void SFirstVisitorAnimatedStation::OnInfoRegistered(FirstVisitorAnimatedInfo& info) {
    // VisitorArrived also changes to false, when the spot is booked for the next visitor, hence
    // the check of the value.
    info.LifetimeDisposables.Add(info.StationInfo->VisitorArrived.Subscribe([this, &info](bool hasArrived) {
        VisitorInfo* visitor = info.StationInfo->CurrentVisitor;
        if (hasArrived && visitor) OnVisitorArrived(*visitor, info);
    }));
}

void SFirstVisitorAnimatedStation::OnVisitorArrived(VisitorInfo& visitor, const FirstVisitorAnimatedInfo& info) const {
    CharacterAnimator& animator = *visitor.CharacterInfo->Animator;
    if (info.Animation == "Sit") animator.SetSit();
    if (info.Animation == "Massage") animator.SetMassage();
    StepOnto(_needs->tweens, *visitor.CharacterInfo->WalkableComponent, info.AnimationPoint->Position(),
             info.AnimationPoint->Rotation());
    if (info.HideSpeechBubble) visitor.SpeechBubble->Hide();
}
