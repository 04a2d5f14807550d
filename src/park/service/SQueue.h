#pragma once
#include "core/systems/BaseSystem.h"
#include "park/stations/QueueInfo.h"

class Tweens;

// Runs the queues: lines visitors up, tells the station who stands at the head, and turns away who finds no place and
// leaves angry.
class SQueue : public BaseSystem<QueueInfo> {
private:
    void OnInfoRegistered(QueueInfo& queue) override;
    void OnJoined(QueueInfo& queue, VisitorInfo& visitor, int index);
    void OnLeft(QueueInfo& queue, int index);
    void CallEmployee(QueueInfo& queue) const;

    void SetTarget(VisitorInfo& visitor, int index, QueueInfo& queue);
    void OnPointReached(VisitorInfo& visitor, int index, QueueInfo& queue) const;
    void Rotate(VisitorInfo& visitor, int index, const QueueInfo& queue) const;
    bool LeaveEarly(VisitorInfo& visitor, QueueInfo& queue) const;

    void ManageArguingAmount(QueueInfo& queue) const;
    void WatchForArguing(QueueInfo& queue, VisitorInfo& visitor);
    Task<> VisitorArgue(VisitorInfo* visitor, QueueInfo* queue);

    void CrossQueueUpdate(StationInfo& free) const;
    void MoveQueue(QueueInfo& queue, int unlockedBefore);
    Task<> MoveVisitorsWithQueue(QueueInfo* queue);

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
