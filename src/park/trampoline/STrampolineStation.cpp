/*
 * Makes a visitor's jumps fit the length of the ride that ends on a trampoline. When the slide's
 * station has served a visitor, JumpSpeed works out a playing speed, and the visitor's animator
 * and the mat both get it so that they move together. The mat comes to rest when that visitor's
 * slide is completed.
 */
#include "park/trampoline/STrampolineStation.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "park/buildings/BuildingComponent.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/slides/SlideStationInfo.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"
#include "park/walking/PathMovementModule.h"

static const ContentKind<TrampolineStationInfo> trampolineStationInfoKind;
static const ContentKind<STrampolineStation> sTrampolineStationKind;

// How fast the animation must play for the last jump to end with the ride.
static float JumpSpeed(const SlideStationInfo& slide) {
    static constexpr float Jump = 1.5f; // seconds of one in the animation
    const auto ride = std::ranges::find(slide.NoTubePath, PathTriggerType::Fly, &PathMovementParameters::Trigger);
    // A path without a Fly part has no time to fit, so the animation keeps its own speed.
    if (ride == slide.NoTubePath.end()) return 1;
    const float seconds =
        ride->GetPathTime(slide.StationInfo->BuildingInfo->BuildingComponent->RawProcessingDuration());
    // Rounds to whole jumps, at least one, and stretches them over the ride. For 4 seconds, 4 /
    // 1.5 rounds to 3 jumps, and 4.5 / 4 gives a speed of 1.125. For half a second it is one jump
    // at speed 3.
    return std::max(1.f, std::round(seconds / Jump)) * Jump / seconds;
}

void STrampolineStation::OnInfoRegistered(TrampolineStationInfo& trampoline) {
    const SlideStationInfo& slide = *trampoline.SlideStationInfo;
    trampoline.LifetimeDisposables.Add(
        slide.StationInfo->VisitorServed.Subscribe([&slide, &trampoline](VisitorInfo* visitor) {
            const float speed = JumpSpeed(slide);
            CharacterAnimator& animator = *visitor->CharacterInfo->Animator;
            animator.SetFloatValue("TrampolineSpeed", speed);
            animator.SetTrampoline();
            // The mat may be left out; the visitor jumps all the same.
            if (!trampoline.Mat) return;
            trampoline.Mat->Set("Speed", speed);
            trampoline.Mat->SetTrigger("Jumped");
            // Held by the visitor and not by the trampoline, because it concerns this one ride.
            visitor->LifetimeDisposables.Add(visitor->PathMovementModule->SlideCompleted.SubscribeOnce(
                [&trampoline] { trampoline.Mat->SetTrigger("Still"); }));
        }));
}
