/*
 * Takes visitors over at the end of a slide and sends them one of two ways, by the level of the
 * Cannon station. Without a cannon they swim to the ladder, climb it and leave the park. With one
 * they follow the path to it, and SwimOn then raises MoveToNextStation while a task watches their
 * height. Both that event and the task may end the swimming, whichever comes first, through the
 * shared flag Swimming.
 */
#include "park/slides/SlideCannonTransporter.h"

#include <utility>

#include "core/stats/LevelStats.h"
#include "core/systems/ParkSession.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/BezierPath.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Scene.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/CharacterTubeInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/speech/EmojiOwnerInfo.h"
#include "park/visitors/VisitorInfo.h"
#include "park/walking/PathMovementModule.h"

static const ContentKind<SlideCannonTransporter> slideCannonTransporterKind;

static constexpr float WaterSurface = -1; // height at which somebody is out of the water

static void StopSwimming(const VisitorInfo& visitor) {
    // Reads and clears the flag in one step, so only the first of several calls notifies.
    if (!std::exchange(visitor.CharacterInfo->WalkableComponent->Swimming, false)) return;
    visitor.CharacterInfo->State.Notify(); // it walks in another way now
}

void SlideCannonTransporter::ProcessVisitor(VisitorInfo& visitor) {
    // Decided once for each visitor on arrival: level 0 means locked, level 1 is enough to go on.
    if (_needs->levelStats.Station(StationType::Cannon).UpgradedLevelNumber.Get() <= 0)
        CannonLockedRoutine(visitor);
    else
        In().tasks.Start("to the cannon", _needs->parkSession.Token(), CannonUnlockedRoutine(&visitor));
}

void SlideCannonTransporter::CannonLockedRoutine(VisitorInfo& visitor) {
    const Object& ladder = _ladderPath.Path->Owner();
    visitor.CharacterInfo->Animator->SetTrigger("Swim");
    visitor.CharacterTubeInfo->State.Set(CharacterTubeState::Swimming);
    // The turn runs beside the move and is over after a third of it, 0.5 against 1.5. The climb is
    // queued only once the visitor is at the ladder, where its path begins.
    _needs->tweens.InOrder()
        .Append(_needs->tweens.MoveInWorld(visitor.Owner(), ladder.Position(), 1.5).With(Ease::OutSine))
        .Join(_needs->tweens.TurnInWorld(visitor.Owner(), ladder.Rotation(), 0.5).With(Ease::OutSine))
        .Call([this, &visitor] {
            visitor.HappySlideEmojiInfo->ShowSadEmoji.Raise();
            visitor.PathMovementModule->SetVisitor(visitor);
            visitor.PathMovementModule->SetCompleteCallback([&visitor] {
                visitor.CharacterTubeInfo->LeaveTube();
                visitor.LeavePark(StationType::Slide);
            });
            visitor.PathMovementModule->AddPath(_ladderPath, _speed);
        })
        .On(visitor.Owner());
}

Task<> SlideCannonTransporter::CannonUnlockedRoutine(VisitorInfo* visitor) {
    // ProcessVisitor is called from within the module's complete callback. The wait lets that
    // return before the same module gets new paths and a new callback.
    co_await Frames{1};
    visitor->PathMovementModule->SetVisitor(*visitor);
    visitor->PathMovementModule->AddPath(_toCannonPath, _toCannonSpeed);
    // Queued before the callback is set, so SwimOn comes after both parts where there is a way
    // ashore.
    if (_ashorePath.Path) visitor->PathMovementModule->AddPath(_ashorePath, _toCannonSpeed);
    visitor->PathMovementModule->SetCompleteCallback([this, visitor] { SwimOn(*visitor); });
}

// Until it is out of the water or its next station takes it over.
void SlideCannonTransporter::SwimOn(VisitorInfo& visitor) {
    CharacterInfo& character = *visitor.CharacterInfo;
    visitor.CharacterTubeInfo->LeaveTube();
    character.WalkableComponent->Swimming = true;
    // Must be raised before the subscription below, which would otherwise hear this very event and
    // end the swimming at once. The flag is set before it, so listeners already find a swimmer.
    character.MoveToNextStation.Raise(StationType::Slide);
    visitor.LifetimeDisposables.Add(
        character.MoveToNextStation.SubscribeOnce([&visitor](StationType) { StopSwimming(visitor); }));
    In().tasks.Start("out of the water", _needs->parkSession.Token(), AwaitVisitorLeaveWater(&visitor));
}

Task<> SlideCannonTransporter::AwaitVisitorLeaveWater(VisitorInfo* visitor) {
    // A reference, not a copy: the wait below has to notice when StopSwimming clears the flag
    // elsewhere.
    const bool& swims = visitor->CharacterInfo->WalkableComponent->Swimming;
    co_await Until{[&] { return !swims || visitor->Owner().Position().y >= WaterSurface; }};
    StopSwimming(*visitor);
}
