#include "park/carousel/SCarouselBuilding.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/content/ContentKind.h"
#include "engine/motion/ApplyPose.h"
#include "engine/motion/Tweens.h"
#include "engine/world/models/Figure.h"
#include "park/buildings/BuildingComponent.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/employees/OutfitBuffInfluenceInfo.h"
#include "park/speech/SpeechBubble.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/MVisitorPool.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<SCarouselBuilding> sCarouselBuildingKind;

static void ShowRider(const VisitorInfo& visitor, bool on) {
    if (auto* figure = visitor.Owner().FindBelow<Figure>()) figure->SetEnabled(on);
}

// Rockets rise and fall with the place that their seat has come to.
static void SetHeight(const CarouselBuildingInfo& carousel, const CarouselStationInfo& seat, std::size_t index) {
    const float turned = glm::radians(AnglesOf(seat.RotatingPoint->Rotation()).y);
    const float phase = static_cast<float>(index) * std::numbers::pi_v<float> / 4 + turned;
    const float share = (std::sin(phase * carousel.SpeedY - std::numbers::pi_v<float> / 2) + 1) / 2;
    Vec3 place = seat.Rocket->LocalPosition();
    place.y = std::lerp(carousel.MinRocketY, carousel.MaxRocketY, std::clamp(share, 0.f, 1.f));
    seat.Rocket->SetLocalPosition(place);
}

void SCarouselBuilding::OnInfoRegistered(CarouselBuildingInfo& carousel) {
    Subscriptions& lifetime = carousel.LifetimeDisposables;
    lifetime.Add(carousel.Queue->VisitorReady.Subscribe([this, &carousel](VisitorInfo*) { PickUpVisitors(carousel); }));
    lifetime.Add(carousel.CanPickUpVisitors.Subscribe([this, &carousel](bool) { PickUpVisitors(carousel); }));
    lifetime.Add(carousel.EmployeeStation->ProcessEmployee.Subscribe([this, &carousel](EmployeeInfo* employee) {
        StartTask("start the ride", ProcessEmployee(employee, &carousel));
    }));
    for (const CarouselStationInfo* seat : carousel.Stations)
        lifetime.Add(FirstTrue(seat->StationInfo->IsUnlocked, [this, &carousel] {
            PickUpVisitors(carousel);
            ArrangeRockets(carousel);
        }));
}

void SCarouselBuilding::PickUpVisitors(CarouselBuildingInfo& carousel) {
    if (carousel.CanPickUpVisitors.Get() && !carousel.Queue->Queue.Empty()) StartTask("board", Board(&carousel));
}

// One a step. Several of these can run at a time, and the ride can begin meanwhile.
Task<> SCarouselBuilding::Board(CarouselBuildingInfo* carousel) {
    for (CarouselStationInfo* seat : carousel->Stations) {
        if (!carousel->CanPickUpVisitors.Get() || carousel->Queue->Queue.Empty()) co_return;
        if (!seat->StationInfo->IsUnlocked.Get() || seat->StationInfo->CurrentVisitor) continue;
        SendToSeat(*carousel->Queue->Queue[0], *seat, *carousel);
        co_await Frames{1};
    }
}

void SCarouselBuilding::SendToSeat(VisitorInfo& visitor, CarouselStationInfo& seat,
                                   CarouselBuildingInfo& carousel) const {
    CharacterInfo& character = *visitor.CharacterInfo;
    character.CurrentStation = seat.StationInfo;
    visitor.SpeechBubble->Hide();
    carousel.Queue->Queue.Remove(&visitor);
    ++carousel.VisitorsSend;
    seat.StationInfo->CurrentVisitor = &visitor;
    carousel.EmployeeStation->NeedService.Set(true);
    character.WalkableComponent->SetTarget.Raise(seat.StationInfo->VisitorPoint->Position());
    character.State.Set(CharacterState::Walking);
    visitor.LifetimeDisposables.Add(character.WalkableComponent->OnPointReached.SubscribeOnce(
        [this, &visitor, &seat, &carousel] { Seat(visitor, seat, carousel); }));
}

void SCarouselBuilding::Seat(VisitorInfo& visitor, const CarouselStationInfo& seat,
                             CarouselBuildingInfo& carousel) const {
    visitor.CharacterInfo->State.Set(CharacterState::Idle);
    visitor.CharacterInfo->Animator->SetSit();
    visitor.CharacterInfo->WalkableComponent->Agent->SetEnabled(false);
    visitor.CharacterInfo->WalkableComponent->Hops.Raise();
    Object& body = visitor.Owner();
    ApplyPose(body, *seat.SitPoint);
    body.SetParent(*seat.SitPoint, true);
    ++carousel.VisitorsReady;
    if (carousel.IsFerrisWheel) ShowRider(visitor, false);
}

Task<> SCarouselBuilding::ProcessEmployee(EmployeeInfo* employee, CarouselBuildingInfo* carousel) {
    StationInfo& spot = *carousel->EmployeeStation;
    CharacterInfo& worker = *employee->CharacterInfo;
    worker.State.Set(CharacterState::Idle);
    co_await Until{[&] { return carousel->VisitorsSend > 0 && carousel->VisitorsReady >= carousel->VisitorsSend; }};
    carousel->CanPickUpVisitors.Set(false);

    worker.CurrentStation = &spot;
    worker.ShowProcessing.Raise(carousel->EmployeeProcessTime);
    worker.State.Set(CharacterState::Processing);
    if (employee->OutfitBuffInfluenceInfo->DrawInstantService()) {
        for (const CarouselStationInfo* seat : carousel->Stations)
            if (VisitorInfo* rider = seat->StationInfo->CurrentVisitor) rider->LastServedInstantly = true;
        co_await Frames{1};
    } else {
        co_await Seconds{static_cast<double>(carousel->EmployeeProcessTime /
                                             employee->OutfitBuffInfluenceInfo->OutfitServiceSpeedMultiplier())};
    }
    worker.OnServingFinished.Raise(&spot); // while the spot still needs it: who repeats its work stays here
    spot.NeedService.Set(false);
    StartTask("ride", ProcessCarousel(carousel));
}

Task<> SCarouselBuilding::ProcessCarousel(CarouselBuildingInfo* carousel) {
    carousel->VisitorsSend = carousel->VisitorsReady = 0;
    const float duration = carousel->Owner().Find<BuildingComponent>()->ProcessingDuration();
    AnimateCarousel(*carousel, duration);
    for (const CarouselStationInfo* seat : carousel->Stations)
        if (const VisitorInfo* rider = seat->StationInfo->CurrentVisitor)
            rider->CharacterInfo->OnServingStarted.Raise(seat->StationInfo);
    co_await Seconds{static_cast<double>(duration)};
    for (const CarouselStationInfo* seat : carousel->Stations) {
        VisitorInfo* rider = std::exchange(seat->StationInfo->CurrentVisitor, nullptr);
        if (!rider) continue;
        GetOff(*rider, *seat, *carousel);
        co_await Seconds{0.5};
    }
    co_await Seconds{1};
    carousel->CanPickUpVisitors.Set(true);
}

void SCarouselBuilding::GetOff(VisitorInfo& rider, const CarouselStationInfo& seat,
                               const CarouselBuildingInfo& carousel) const {
    StationInfo& spot = *seat.StationInfo;
    if (carousel.IsFerrisWheel) ShowRider(rider, true);
    rider.CharacterInfo->OnServingFinished.Raise(&spot);
    spot.VisitorServed.Raise(&rider);
    rider.CharacterInfo->WalkableComponent->Hops.Raise();
    rider.Owner().SetParent(_needs->mVisitorPool.Owner(), true);
    rider.Owner().SetPosition(spot.VisitorPoint->Position());
    rider.CharacterInfo->WalkableComponent->Agent->SetEnabled(true);
    rider.CharacterInfo->MoveToNextStation.Raise(spot.BuildingInfo->StationType());
}

// Only for whoever looks: guests get off where they got on.
void SCarouselBuilding::AnimateCarousel(CarouselBuildingInfo& carousel, float duration) const {
    const float angle = -360 * (duration / 15) * (static_cast<float>(carousel.OpenSeats()) + 3.5f);
    const double seconds = static_cast<double>(duration);
    const auto placeSeats = [&](std::function<void(const float&)> place) { // once all has turned that far
        _needs->tweens.Value(0, 1, seconds, std::move(place)).On(carousel).ForShow();
    };
    if (carousel.IsFerrisWheel) {
        _needs->tweens.TurnBy(*carousel.WheelCenter, {0, 0, angle}, seconds)
            .With(Ease::InOutQuad)
            .On(carousel)
            .ForShow();
        return placeSeats([&carousel](float) { // the cabins hang
            for (const CarouselStationInfo* seat : carousel.Stations)
                seat->Rocket->SetPosition(seat->RotatingPoint->Position());
        });
    }
    for (const CarouselStationInfo* seat : carousel.Stations)
        _needs->tweens.TurnBy(*seat->RotatingPoint, {0, angle, 0}, seconds, Turning::AboutWorldAxes)
            .With(Ease::InOutQuad)
            .On(carousel)
            .ForShow();
    placeSeats([&carousel](float) {
        for (std::size_t i = 0; i < carousel.Stations.size(); ++i) SetHeight(carousel, *carousel.Stations[i], i);
    });
}

// At even distances, as many as are open to a circle.
void SCarouselBuilding::ArrangeRockets(const CarouselBuildingInfo& carousel) const {
    if (carousel.IsFerrisWheel) return;
    const float step = 360 / static_cast<float>(carousel.OpenSeats());
    Vec3 angles = AnglesOf(carousel.Stations.front()->RotatingPoint->LocalRotation());
    for (std::size_t i = 0; i < carousel.Stations.size(); ++i) {
        carousel.Stations[i]->RotatingPoint->SetLocalRotation(Turned(angles));
        SetHeight(carousel, *carousel.Stations[i], i);
        angles.y += step;
    }
}
