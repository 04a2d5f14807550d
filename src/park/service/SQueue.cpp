/*
 * Keeps visitors lined up along the path of their queue, driven by the queue's own events. Joining
 * or moving up gives a visitor a target worked out from its index. Whoever reaches index 0 is
 * announced with VisitorReady, a station may then take it out, and that removal moves the others
 * up. Visitors who want to be destroyed drop out when their target is set or reached. Beyond that,
 * a full queue can make visitors argue and go, lines can pass a visitor to another, and the path
 * can shift as stations open.
 */
#include "park/service/SQueue.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/motion/BezierPath.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/Turning.h"
#include "park/characters/WalkableInfo.h"
#include "park/speech/EmojiOwnerInfo.h"
#include "park/speech/SpeechBubble.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<SQueue> sQueueKind;

void SQueue::OnInfoRegistered(QueueInfo& queue) {
    Subscriptions& lifetime = queue.LifetimeDisposables;
    lifetime.Add(queue.Queue.Added.Subscribe(
        [this, &queue](VisitorInfo* visitor, int index) { OnJoined(queue, *visitor, index); }));
    lifetime.Add(queue.Queue.Removed.Subscribe([this, &queue](VisitorInfo*, int index) { OnLeft(queue, index); }));
    if (queue.UseArguing) {
        ManageArguingAmount(queue);
        lifetime.Add(queue.Queue.Added.Subscribe([this, &queue](VisitorInfo* visitor, int) {
            if (queue.IsFull()) WatchForArguing(queue, *visitor);
        }));
    }
    lifetime.Add(queue.CrossQueue.Subscribe([this](StationInfo* free) { CrossQueueUpdate(*free); }));
    if (!queue.PositionsPerStation.empty()) {
        // MoveQueue expects how many were open before the latest one: with 3 open it gets 2 and
        // takes the third position. With none open it gets -1, which it raises to 0.
        MoveQueue(queue, queue.BuildingInfo->UnlockedStations() - 1);
        lifetime.Add(queue.BuildingInfo->NewStationAchieved.Subscribe(
            [this, &queue] { MoveQueue(queue, queue.BuildingInfo->UnlockedStations()); }));
    }
}

void SQueue::OnJoined(QueueInfo& queue, VisitorInfo& visitor, int index) {
    visitor.CharacterInfo->CurrentStation = queue.BuildingInfo->Stations.front();
    SetTarget(visitor, index, queue);
    if (queue.SetNeedService && !visitor.WantsToBeDestroyed) CallEmployee(queue);
}

// A queue with one open station calls the employee there directly. Otherwise CanWaitQueue is
// raised, and CanAdd keeps it from being raised again until OnLeft finds the queue empty.
void SQueue::CallEmployee(QueueInfo& queue) const {
    if (queue.BuildingInfo->UnlockedStations(queue) == 1) {
        for (StationInfo* station : queue.BuildingInfo->Stations)
            if (station->IsUnlocked.Get() && station->QueueInfo.Get() == &queue) station->NeedService.Set(true);
    } else if (queue.CanAdd) {
        queue.CanWaitQueue.Raise();
        queue.CanAdd = false;
    }
}

void SQueue::OnLeft(QueueInfo& queue, int index) {
    const float length = queue.QueuePath->Length();
    // Count is read anew on each round, because SetTarget may itself remove a visitor.
    for (int i = index; i < static_cast<int>(queue.Queue.Count()); ++i) {
        VisitorInfo& visitor = *queue.Queue[static_cast<std::size_t>(i)];
        // Those whose place lies at or beyond the end of the path all stand at its end and needn't
        // move. With a length of 10 and a distance of 2, index 4 belongs at 8 and walks, while
        // index 5 belongs at 10 and stays. Index 0 is exempt, since it has to arrive at the head
        // for VisitorReady to be raised.
        const bool staysAtEnd = i > 0 && queue.QueueDistance * static_cast<float>(i) >= length;
        if (!staysAtEnd || visitor.WantsToBeDestroyed) SetTarget(visitor, i, queue);
    }
    if (!queue.Queue.Empty()) return;
    queue.CanRemoveWaitQueue.Raise();
    queue.CanAdd = true;
}

// True means that the visitor is out of the queue and leaving, so the caller must not give it a
// target or a state any more.
bool SQueue::LeaveEarly(VisitorInfo& visitor, QueueInfo& queue) const {
    if (!visitor.WantsToBeDestroyed) return false;
    queue.Queue.Remove(&visitor);
    visitor.LeavePark(queue.BuildingInfo->StationType());
    return true;
}

void SQueue::SetTarget(VisitorInfo& visitor, int index, QueueInfo& queue) {
    if (LeaveEarly(visitor, queue)) return;
    WalkableInfo& walkable = *visitor.CharacterInfo->WalkableComponent;
    walkable.SetTarget.Raise(queue.QueuePath->AtDistance(queue.QueueDistance * static_cast<float>(index)).point);
    visitor.CharacterInfo->State.Set(CharacterState::Walking);
    // After the new target was set: that ends what waited for the last one.
    walkable.WalkingDisposables.Add(walkable.OnPointReached.SubscribeOnce(
        [this, &visitor, index, &queue] { OnPointReached(visitor, index, queue); }));
    walkable.WalkingDisposables.Add(
        walkable.OnCanRotate.SubscribeOnce([this, &visitor, index, &queue] { Rotate(visitor, index, queue); }));
}

void SQueue::OnPointReached(VisitorInfo& visitor, int index, QueueInfo& queue) const {
    if (LeaveEarly(visitor, queue)) return;
    visitor.CharacterInfo->State.Set(CharacterState::Idle);
    if (index != 0) return;
    StopTurning(*visitor.CharacterInfo->WalkableComponent);
    visitor.SpeechBubble->Show(queue.BuildingInfo->StationType()); // until somebody takes care of it
    // Raised last, when the state is already Idle: TakeNextVisitor checks that state, and a free
    // station may take the visitor out of the queue within this call.
    queue.VisitorReady.Raise(&visitor);
}

void SQueue::Rotate(VisitorInfo& visitor, int index, const QueueInfo& queue) const {
    // The path runs from the head to the back, so the negated direction makes visitors face the
    // head. The head itself reads the direction just past the start of the path.
    const float place = index <= 0 ? 0.01f : queue.QueueDistance * static_cast<float>(index);
    TurnTo(_needs->tweens, *visitor.CharacterInfo->WalkableComponent, -queue.QueuePath->AtDistance(place).direction,
           0.5);
}

void SQueue::ManageArguingAmount(QueueInfo& queue) const {
    queue.ArguingAmount = queue.ArgueAmount;
    if (!queue.ArguingPerStation) return;
    // With an ArgueAmount of 3, two open stations and a maximum of 8 this gives 6. When a third
    // station of this queue opens, the callback below makes it min(9, 8) = 8.
    queue.ArguingAmount =
        std::min(queue.ArgueAmount * queue.BuildingInfo->UnlockedStations(queue), queue.MaxArgueAmount);
    for (const StationInfo* station : queue.BuildingInfo->Stations) {
        if (station->IsUnlocked.Get() || station->QueueInfo.Get() != &queue) continue;
        queue.LifetimeDisposables.Add(FirstTrue(station->IsUnlocked, [&queue] {
            queue.ArguingAmount = std::min(queue.ArguingAmount + queue.ArgueAmount, queue.MaxArgueAmount);
        }));
    }
}

void SQueue::WatchForArguing(QueueInfo& queue, VisitorInfo& visitor) {
    const auto isInLine = [&queue, &visitor] { return queue.Queue.Contains(&visitor); };
    const auto movesUp = [&queue, &visitor] {
        const auto& line = queue.Queue.Items();
        const auto place = std::find(line.begin(), line.end(), &visitor);
        return place != line.end() && place - line.begin() < queue.ArguingAmount;
    };
    // The last function is the condition for the callback, checked on arrival against the amount
    // of that moment. With an ArguingAmount of 6, a visitor arriving at index 5 goes on waiting in
    // line and one at index 6 argues. A visitor no longer in line meets the condition too, and
    // isInLine then keeps it from arguing.
    visitor.LifetimeDisposables.Add(visitor.CharacterInfo->WalkableComponent->OnPointReached.SubscribeOnce(
        [this, &queue, &visitor, isInLine] {
            if (isInLine()) StartTask("argue", VisitorArgue(&visitor, &queue));
        },
        [movesUp] { return !movesUp(); }));
}

Task<> SQueue::VisitorArgue(VisitorInfo* visitor, QueueInfo* queue) {
    // Removed before the first wait, so the others close the gap while this one still shows its
    // anger.
    queue->Queue.Remove(visitor);
    co_await Frames{1};
    visitor->SpeechBubble->Hide();
    if (visitor->WantsToBeDestroyed) {
        // Set before MoveToNextStation is raised below, so that whoever handles it finds the
        // leaving step.
        visitor->CurrentChainStep = VisitorInfo::LeavingStep;
    } else {
        visitor->HappySlideEmojiInfo->ShowSadEmoji.Raise();
        co_await Seconds{1};
    }
    visitor->VisitorArgued.Raise();
    visitor->CharacterInfo->MoveToNextStation.Raise(queue->BuildingInfo->StationType());
}

// A spot that has nobody waiting takes over the first visitor of a busy one.
void SQueue::CrossQueueUpdate(StationInfo& free) const {
    for (const StationInfo* station : free.BuildingInfo->Stations) {
        if (!station->IsUnlocked.Get() || station->QueueInfo == free.QueueInfo || station == &free) continue;
        const auto& line = station->QueueInfo->Queue.Items();
        const auto first = std::find_if(line.begin(), line.end(), [](const VisitorInfo* visitor) {
            const CharacterState state = visitor->CharacterInfo->State.Get();
            return state == CharacterState::Idle || state == CharacterState::Walking;
        });
        // An available station can take its first visitor itself, so only the line of an occupied
        // one gives somebody up.
        if (first == line.end() || station->IsAvailable.Get()) continue;
        VisitorInfo* visitor = *first;
        // Out of the old line before joining the new one, where OnJoined sets its station and
        // target. One visitor is moved per call.
        station->QueueInfo->Queue.Remove(visitor);
        free.QueueInfo->Queue.Add(visitor);
        return;
    }
}

void SQueue::MoveQueue(QueueInfo& queue, int unlockedBefore) {
    const auto place = static_cast<std::size_t>(std::max(unlockedBefore, 0));
    queue.QueuePath->Owner().SetLocalPosition(queue.PositionsPerStation.at(place));
    StartTask("move queue", MoveVisitorsWithQueue(&queue));
}

Task<> SQueue::MoveVisitorsWithQueue(QueueInfo* queue) {
    co_await Frames{2};
    // Targets are fixed points computed from the path, so they have to be set again once the path
    // has moved.
    for (std::size_t i = 0; i < queue->Queue.Count(); ++i) SetTarget(*queue->Queue[i], static_cast<int>(i), *queue);
}
