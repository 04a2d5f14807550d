/*
 * Seats a visitor in the jacuzzi: tweens carry the body to the seat while timed waits switch the
 * animator from stepping in to sitting.
 */
#include "park/jacuzzi/SJacuzziStation.h"

#include "engine/content/ContentKind.h"

static const ContentKind<SJacuzziStation> sJacuzziStationKind;

Task<> SJacuzziStation::Sit(VisitorInfo* visitor, JacuzziStationInfo* jacuzzi) {
    static constexpr double SteppingIn = 0.7;
    const StationType type = jacuzzi->StationInfo->BuildingInfo->StationType();
    // Skin indices count from 0, so 2 is the third look.
    const bool isHigher = jacuzzi->UseSkinOffset && _needs->levelStats.Station(type).SkinIndex.Get() == 2;
    Object& body = visitor->Owner();
    const Object& seat = *jacuzzi->JacuzziVisitorPoint;
    // The tweens work in the parent's space, so the seat's world position, raised if needed, is
    // converted first.
    const Vec3 place = body.Parent()->ToLocal(seat.Position() + Vec3(0, isHigher ? 1 : 0, 0));
    visitor->CharacterInfo->Animator->SetTakingJacuzzi();
    _needs->tweens.Move(body, Axis::X, place.x, SteppingIn).With(Ease::OutSine);
    _needs->tweens.Move(body, Axis::Z, place.z, SteppingIn).With(Ease::OutSine);
    _needs->tweens.Move(body, Axis::Y, place.y, SteppingIn).With(Ease::OutQuad);
    co_await Seconds{0.1};
    _needs->tweens.TurnInWorld(body, seat.Rotation(), 0.2);
    co_await Seconds{0.5};
    // 0.1 + 0.5 = 0.6 s have passed, so the pose changes just before the 0.7 s move ends.
    visitor->CharacterInfo->Animator->SetJacuzzi();
    _needs->tweens.MoveBy(body, -0.25f * ForwardOf(seat.Rotation()), 0.2);
}
