/*
 * Seats a visitor on a mat in 1.3 seconds: it slides level to the seat, turns, takes the pose and
 * is lowered, while the tweens run on during the waits.
 */
#include "park/yoga/SYogaStation.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Vectors.h"

static const ContentKind<YogaStationInfo> yogaStationInfoKind;
static const ContentKind<SYogaStation> sYogaStationKind;

Task<> SYogaStation::Sit(VisitorInfo* visitor, YogaStationInfo* mat) {
    Object& body = visitor->Owner();
    const Vec3 seat = mat->YogaSitPoint->Position();
    _needs->tweens.MoveInWorld(body, With(seat, {.y = body.Position().y}), 0.3).With(Ease::Linear).ForShow();
    co_await Seconds{0.1};
    // Begins 0.1 seconds into the slide and lasts 0.2, so both end together.
    _needs->tweens.TurnInWorld(body, mat->YogaSitPoint->Rotation(), 0.2).ForShow();
    co_await Seconds{0.2};
    visitor->CharacterInfo->Animator->SetYoga();
    const float height = body.Parent()->ToLocal(seat).y;
    _needs->tweens.Move(body, Axis::Y, height, 0.15).After(0.15).ForShow();
    co_await Seconds{1};
}
