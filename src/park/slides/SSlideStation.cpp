/*
 * Runs the water slides: it keeps the speeds in each slide's paths in step with two multipliers
 * and sends served visitors down. VisitorServed leads to DoSlide, which queues the parts of the
 * ride on the visitor's PathMovementModule. When the module is done, OnPoolCompleted hands the
 * visitor to the cannon transporter or on to the next station. Money hangs on a separate event of
 * the same module. What is subscribed for a slide is kept in the slide's LifetimeDisposables, and
 * what is subscribed for one ride in the visitor's.
 */
#include "park/slides/SSlideStation.h"

#include <algorithm>

#include "core/stats/LevelStats.h"
#include "economy/speed/MSpeed.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "engine/motion/BezierPath.h"
#include "engine/scene/Numbers.h"
#include "park/buildings/BuildingComponent.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/CharacterTubeInfo.h"
#include "park/characters/Tube.h"
#include "park/characters/Turning.h"
#include "park/characters/WalkableInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/income/SlideIncomeInfo.h"
#include "park/levels/RunningLevel.h"
#include "park/slides/SlideCannonTransporter.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"
#include "park/walking/PathMovementModule.h"

static const ContentKind<SSlideStation> sSlideStationKind;

void SSlideStation::OnInfoRegistered(SlideStationInfo& slide) {
    Subscriptions& lifetime = slide.LifetimeDisposables;
    // Ignores the value it is given: whichever multiplier changed, the speed is worked out anew
    // from both.
    const auto update = [this, &slide](float) { UpdateSlideSpeed(slide); };
    lifetime.Add(_needs->levelStats.VisitorSpeedMultiplier.SubscribeChanges(update));
    lifetime.Add(_needs->mSpeed.SpeedMultiplier().SubscribeChanges(update));
    // Gives the paths their speeds at once, without waiting for a first change.
    UpdateSlideSpeed(slide);
    StationInfo& spot = *slide.StationInfo;
    lifetime.Add(spot.VisitorServed.Subscribe([this, &slide](VisitorInfo* visitor) { DoSlide(*visitor, slide); }));
    lifetime.Add(
        spot.ProcessEmployee.Subscribe([this, &spot](EmployeeInfo* employee) { ProcessEmployee(*employee, spot); }));
}

void SSlideStation::UpdateSlideSpeed(SlideStationInfo& slide) const {
    // The limit holds for the product, not for each factor: 2 times 2 is 4 and becomes 3 with the
    // default _maxAdBoost.
    const float boost =
        std::min(_maxAdBoost, _needs->levelStats.VisitorSpeedMultiplier.Get() * _needs->mSpeed.SpeedMultiplier().Get());
    // Changes only the first part that fits. Later ones keep the multiplier they have, and a path
    // without such a part stays as it is.
    const auto setFirst = [](std::vector<PathMovementParameters>& path, auto isWanted, float speed) {
        const auto part = std::find_if(path.begin(), path.end(), isWanted);
        if (part != path.end()) part->SpeedMultiplier = speed;
    };
    for (auto* path : {&slide.TubePath, &slide.NoTubePath}) {
        // Slide and Fly share one search, so in a path with both only the earlier one gets this
        // speed.
        setFirst(
            *path,
            [](const auto& part) {
                return part.Trigger == PathTriggerType::Slide || part.Trigger == PathTriggerType::Fly;
            },
            boost * slide.DefaultSlideSpeed);
        setFirst(
            *path, [](const auto& part) { return part.Trigger == PathTriggerType::Fall; },
            boost * slide.DefaultFallSpeed);
    }
}

// The length sets the most that can be reached: 12.07 units give 1.5, 27.146 give 2.2, and 19.608,
// halfway, gives 1.85. The building's level then leads from _minCoefficient at level 1 to that
// value at the highest level, along the curve.
float SSlideStation::GetSlideMultiplier(const SlideStationInfo& slide, const PathMovementParameters& part) const {
    static constexpr float Short = 12.07f, Long = 27.146f; // units
    const float byLength = Remap(part.Path->Length(), Short, Long, 1.5f, 2.2f);
    const auto highest = static_cast<float>(_needs->runningLevel.BuildingMaxLevel());
    const auto level = static_cast<float>(slide.StationInfo->BuildingInfo->BuildingComponent->CurrentLvl());
    return Remap(level, 1, highest, _minCoefficient, byLength, _slideSpeedCoefficientCurve);
}

void SSlideStation::DoSlide(VisitorInfo& visitor, SlideStationInfo& slide) const {
    // From here on the module moves the visitor along the paths, so its walking agent is switched
    // off before the first part is added.
    visitor.CharacterInfo->WalkableComponent->Agent->SetEnabled(false);
    visitor.CharacterInfo->OnServingStarted.Raise(slide.StationInfo);
    if (slide.Animator) slide.Animator->Play(slide.AnimationName);

    PathMovementModule& module = *visitor.PathMovementModule;
    const Tube* tube = visitor.CharacterTubeInfo->Tube.Get();
    // The duration serves as a speed here: a SlideComponent gives 3, so a multiplier of 2 makes 6.
    const float baseSpeed = slide.StationInfo->BuildingInfo->BuildingComponent->RawProcessingDuration();
    float rideTime = 0;
    module.SetVisitor(visitor);
    for (const PathMovementParameters& part : tube ? slide.TubePath : slide.NoTubePath) {
        const bool isSlide = part.Trigger == PathTriggerType::Slide;
        // Only Slide parts gain from length and level; the others run at the base speed.
        const float speed = baseSpeed * (isSlide ? GetSlideMultiplier(slide, part) : 1);
        module.AddPath(part, speed);
        // Takes the same speed as AddPath above, so that the sum fits the ride that was queued.
        rideTime += part.GetPathTime(speed);
    }
    if (tube) (*All<TubeBuildingInfo>().begin())->EmployeesManager->RegisterIncomingTube(*tube, rideTime);

    module.SetCompleteCallback([this, &visitor, &slide] { OnPoolCompleted(visitor, slide); });
    // Pays once for each ride, on SlideCompleted and not in the callback above, so the payment
    // doesn't depend on where the visitor goes next.
    visitor.LifetimeDisposables.Add(module.SlideCompleted.SubscribeOnce(
        [&visitor, &slide] { slide.SlideIncomeInfo->OnMoneyAwarded.Raise(&visitor); }));
}

// There are three ways on: to the cannon, straight to the next station without a tube, or first to
// UsedTubesPoint to give the tube back.
void SSlideStation::OnPoolCompleted(VisitorInfo& visitor, const SlideStationInfo& slide) const {
    if (slide.UseCannonTransition) return slide.SlideCannonTransporter->ProcessVisitor(visitor);
    CharacterInfo& character = *visitor.CharacterInfo;
    const StationType type = slide.StationInfo->BuildingInfo->StationType();
    if (!visitor.CharacterTubeInfo->Tube.Get()) {
        character.MoveToNextStation.Raise(type);
        return;
    }
    character.State.Set(CharacterState::Walking);
    character.WalkableComponent->SetTarget.Raise(slide.UsedTubesPoint->Position());
    // The station type is captured by value, because this method has long returned when the point
    // is reached.
    visitor.LifetimeDisposables.Add(character.WalkableComponent->OnPointReached.SubscribeOnce([&visitor, type] {
        // The event comes last, so whoever answers it finds the visitor idle and without its tube.
        visitor.CharacterTubeInfo->LeaveTube();
        visitor.CharacterInfo->State.Set(CharacterState::Idle);
        visitor.CharacterInfo->MoveToNextStation.Raise(type);
    }));
}

// Only turns the employee to where EmployeePoint faces.
void SSlideStation::ProcessEmployee(const EmployeeInfo& employee, const StationInfo& spot) const {
    TurnTo(_needs->tweens, *employee.CharacterInfo->WalkableComponent, ForwardOf(spot.EmployeePoint->Rotation()), 0.3);
}
