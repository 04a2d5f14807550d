/*
 * Runs a boat in cycles. AddVisitorMoveIn seats visitors until the seats are full or VisitorAmount
 * is reached; then the boat sails to the central point, where they get off and walk to their
 * places. Those who leave walk back on board, and when the last is seated the boat sails to its
 * end point. There EndCycle frees the places, resets the counters and seats those who came
 * meanwhile. _cycleLaunched tells the phases apart: while it is set, newcomers only queue.
 */
#include "candyshop/arriving/GroupedVisitorMovementModule.h"

#include <spdlog/spdlog.h>

#include "core/stats/LevelStats.h"
#include "economy/speed/MSpeed.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/ApplyPose.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Scene.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<GroupedVisitorMovementModule> groupedVisitorMovementModuleKind;

void GroupedVisitorMovementModule::AddVisitorMoveIn(VisitorInfo& visitor, Object& place) {
    if (_cycleLaunched) return _cachedNextCycleVisitors.push_back({&visitor, &place});
    _cachedInVisitors.push_back({&visitor, &place});
    // Given at least one seat, the index stays in range: filling the last seat launches the cycle,
    // and a launched cycle seats nobody.
    const Object& seat = *_visitorSpawnPoints[_thisCycleVisitorsCount++];
    Object& body = visitor.Owner();
    visitor.CharacterInfo->WalkableComponent->Agent->SetEnabled(false);
    body.SetParent(*_object, true);
    ApplyPose(body, seat);
    visitor.CharacterInfo->Animator->SetSit();
    const auto visitors = static_cast<std::size_t>(std::max(_needs->levelStats.VisitorAmount.Get(), 0));
    // The count already includes this visitor. With 6 seats and a VisitorAmount of 4 the fourth
    // launches the boat; with 0 the first does, since 1 >= 0.
    if (_thisCycleVisitorsCount == _visitorSpawnPoints.size() || _thisCycleVisitorsCount >= visitors) LaunchCycle();
}

Tween GroupedVisitorMovementModule::Sail(const Object& to) const {
    const double seconds = static_cast<double>(_objectMoveTime / _needs->mSpeed.SpeedMultiplier().Get());
    return _needs->tweens.MoveInWorld(*_object, to.Position(), seconds).With(Ease::InOutSine);
}

void GroupedVisitorMovementModule::LaunchCycle() {
    _cycleLaunched = true;
    _object->SetPosition(_objectSpawnPoint->Position());
    Sail(*_objectCentralPoint).Then([this] { ActivateVisitors(); });
}

void GroupedVisitorMovementModule::ActivateVisitors() {
    for (const Coming& coming : _cachedInVisitors) {
        VisitorInfo* visitor = coming.visitor;
        WalkableInfo& walkable = *visitor->CharacterInfo->WalkableComponent;
        visitor->Owner().SetParent(In().Root(), true);
        visitor->CharacterInfo->State.Set(CharacterState::Walking);
        walkable.SetTarget.Raise(coming.place->Position());
        visitor->LifetimeDisposables.Add(walkable.OnPointReached.SubscribeOnce([this, visitor, place = coming.place] {
            _needs->tweens.TurnInWorld(visitor->Owner(), place->Rotation(), 0.2).ForShow();
            visitor->CharacterInfo->State.Set(CharacterState::Idle);
            VisitorArrived.Raise(visitor);
        }));
    }
}

void GroupedVisitorMovementModule::AddVisitorMoveOut(VisitorInfo& visitor, int place) {
    if (!_cycleLaunched) spdlog::error("Error with cycles");
    visitor.CharacterInfo->Animator->SetJoyJump();
    StartRoutine("back on board", GoOnBoard(&visitor, place));
}

Task<> GroupedVisitorMovementModule::GoOnBoard(VisitorInfo* visitor, int place) {
    co_await Seconds{1};
    _cachedOutVisitors.push_back({visitor, place});
    // Points are handed out in the order in which the waits end, so there must be at least as many
    // as visitors in a cycle. The callback below refers to this element of the vector itself, so
    // the vector must not be resized while somebody is walking.
    const Ref<Object>& board = _visitorOnBoarPoints[_movedBackThisCycleVisitorsCount++];
    WalkableInfo& walkable = *visitor->CharacterInfo->WalkableComponent;
    visitor->CharacterInfo->State.Set(CharacterState::Walking);
    walkable.SetTarget.Raise(board->Position());
    visitor->LifetimeDisposables.Add(walkable.OnPointReached.SubscribeOnce([this, visitor, &board] {
        visitor->CharacterInfo->State.Set(CharacterState::Idle);
        visitor->CharacterInfo->Animator->SetSit();
        _needs->tweens.TurnInWorld(visitor->Owner(), board->Rotation(), 0.2).ForShow();
        visitor->CharacterInfo->WalkableComponent->Agent->SetEnabled(false);
        visitor->Owner().SetParent(*_object, true);
        _movedBackVisitors.push_back(visitor);
        TryToMoveThingOut();
    }));
}

void GroupedVisitorMovementModule::TryToMoveThingOut() {
    if (_movedBackVisitors.size() == _thisCycleVisitorsCount) Sail(*_objectEndPoint).Then([this] { EndCycle(); });
}

void GroupedVisitorMovementModule::EndCycle() {
    // _cycleLaunched is still set here, so a visitor sent in answer to PlaceFreed joins the queue
    // and not the lists and counters that are reset below.
    for (const Leaving& leaving : std::exchange(_cachedOutVisitors, {})) {
        leaving.visitor->Owner().SetParent(In().Root(), true);
        PlaceFreed.Raise(leaving.place);
        HideVisitor(*leaving.visitor);
    }
    _object->SetPosition(_objectSpawnPoint->Position());
    _movedBackVisitors.clear();
    _cachedInVisitors.clear();
    _thisCycleVisitorsCount = _movedBackThisCycleVisitorsCount = 0;
    _cycleLaunched = false;
    // The queue is emptied before it is replayed, because AddVisitorMoveIn may add to it again: if
    // 8 wait for 6 seats and VisitorAmount is no lower, the sixth launches the boat and the last 2
    // queue once more.
    for (const Coming& coming : std::exchange(_cachedNextCycleVisitors, {}))
        AddVisitorMoveIn(*coming.visitor, *coming.place);
}
