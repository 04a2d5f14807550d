/*
 * Brings a visitor onto a sunbed: to its edge, round, and then down to the lying place. The tweens
 * are started without being awaited, and the pauses between them set the rhythm.
 */
#include "park/sunbeds/SSunbedStation.h"

#include "engine/content/ContentKind.h"

static const ContentKind<SSunbedStation> sSunbedStationKind;

Task<> SSunbedStation::Sit(VisitorInfo* visitor, SunbedStationInfo* sunbed) {
    Object& body = visitor->Owner();
    _needs->tweens.MoveInWorld(body, sunbed->SunbedSitPoint->Position(), 0.3).With(Ease::Linear);
    co_await Seconds{0.1};
    // Starts while the move of 0.3 seconds still has 0.2 to go, so both end together.
    _needs->tweens.TurnInWorld(body, sunbed->SunbedSitPoint->Rotation(), 0.2);
    co_await Seconds{0.2};
    visitor->CharacterInfo->Animator->SetSunbed();
    const Vec3 backwards = -ForwardOf(sunbed->SunbedSitPoint->Rotation());
    _needs->tweens.MoveBy(body, 0.25f * backwards, 0.15).After(0.15);
    // The slide backwards lasts from 0.15 to 0.3 seconds, so it is over before this move begins at
    // 0.66.
    _needs->tweens.MoveInWorld(body, sunbed->SunbedVisitorPoint->Position(), 0.5).After(0.66);
    co_await Seconds{1};
}
