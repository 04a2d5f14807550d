/*
 * Runs a visitor's turn at the sword: up to the stone, the pulling, and back to the ground. Pull
 * decides from the uses left and a draw whether anything comes loose, and Take moves it into the
 * visitor's hand. A sword that was won returns to the stone at the end of the turn, but a broken
 * handle stays away until ShowDirty asks for the clean view.
 */
#include "park/swords/SSwordsStation.h"

#include "engine/content/ContentKind.h"

static const ContentKind<SSwordsStation> sSwordsStationKind;

static constexpr double StepSeconds = 0.3; // from the ground to the stone, and back
static constexpr double PullingSeconds = 7, CheeringSeconds = 3;

// 7 + 3 = 10 seconds, which Pull takes whatever its outcome. The step back in Play comes on top.
double SSwordsStation::PlaySeconds() const { return PullingSeconds + CheeringSeconds; }

void SSwordsStation::ShowDirty(SwordStationInfo& spot, bool isDirty) const {
    isDirty ? spot.EnableDirtyView() : spot.EnableCleanView();
}

Task<> SSwordsStation::Play(VisitorInfo* visitor, SwordStationInfo* spot) {
    CharacterInfo& character = *visitor->CharacterInfo;
    Object& body = visitor->Owner();
    // The tweens move the body from here on, so the agent stays off until the visitor is back at
    // VisitorPoint.
    character.WalkableComponent->Agent->SetEnabled(false);
    // Not awaited: the step up runs during the first 0.3 seconds of Pull.
    _needs->tweens.MoveInWorld(body, spot->VisitorStandPoint->Position(), StepSeconds);
    _needs->tweens.TurnInWorld(body, spot->VisitorStandPoint->Rotation(), StepSeconds);
    character.State.Set(CharacterState::Idle);
    character.Animator->SetSwordPulling();
    co_await Pull(visitor, spot);

    _needs->tweens.MoveInWorld(body, spot->StationInfo->VisitorPoint->Position(), StepSeconds);
    character.Animator->SetIdle();
    co_await Seconds{StepSeconds};
    character.WalkableComponent->Agent->SetEnabled(true);
}

// One in nine pulls it out. Whoever is the last before it is mended goes on with the handle.
Task<> SSwordsStation::Pull(VisitorInfo* visitor, SwordStationInfo* spot) {
    // The draw fails only above this number, so 10 itself still wins: 11 draws of 100.
    static constexpr int LuckyDraws = 10; // the highest of them, from 0 to 99
    const LimitedUsesStationInfo& uses = *spot->LimitedUsesStationInfo;
    // With a capacity of 5 and a UsesAmount of 4, one use is left and the handle breaks.
    const bool breaks = uses.UsesCapacity - uses.UsesAmount.Get() == 1;
    // The last use is tested first, so it needs no draw.
    if (!breaks && _needs->random.Index("SwordPull", 100) > LuckyDraws) {
        co_await Seconds{PlaySeconds()};
        co_return;
    }
    co_await Seconds{PullingSeconds};
    Object& thing = breaks ? *spot->SwordHandle : *spot->Sword;
    // Has to be noted before Take gives the thing a new parent and starts to move it.
    const auto place = SwordStationInfo::Place::Of(thing);
    // The handle's place must outlive this turn, so the spot keeps it. The sword's is needed only
    // until the cheering ends.
    if (breaks) spot->HandlePlace = place;
    Take(*visitor, thing);
    co_await Seconds{CheeringSeconds};
    if (!breaks) place.PutBack(thing);
}

void SSwordsStation::Take(const VisitorInfo& visitor, Object& thing) const {
    static constexpr double Seconds = 0.7;
    const CharacterAnimator& animator = *visitor.CharacterInfo->Animator;
    thing.SetParent(animator.GetHardpoint(AnimationHardpointType::Sword), true);
    visitor.CharacterInfo->Animator->SetSwordSuccess();
    // No turn and no offset from the hardpoint: the thing glides into the hand, well within the 3
    // seconds of cheering.
    _needs->tweens.Turn(thing, Quat(1, 0, 0, 0), Seconds).With(Ease::Linear);
    _needs->tweens.Move(thing, Vec3(0), Seconds).With(Ease::Linear);
}
