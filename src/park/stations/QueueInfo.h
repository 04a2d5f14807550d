#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "core/systems/BaseInfo.h"
#include "engine/motion/BezierPath.h"
#include "engine/reactive/ReactiveList.h"
#include "engine/scene/Object.h"

class BuildingInfo;
class StationInfo;
class VisitorInfo;

// A queue, where visitors wait for the spots of a building. Where it is full their patience ends: they leave, angry.
class QueueInfo : public BaseInfo<QueueInfo> {
public:
    Ref<BezierPath> QueuePath; // they stand along it, the first at its start
    float QueueDistance = 2;   // units from one to the next
    bool UseArguing = false;   // whoever comes when it is full is sad and goes on
    int ArgueAmount = 2;       // so many can wait; for each open spot with ArguingPerStation
    int MaxArgueAmount = 2;    // but never more
    bool ArguingPerStation = false;
    bool SetNeedService = false;           // who joins calls an employee in advance
    Ref<Object> PreWaitPoint;              // where an employee stands by
    std::vector<Vec3> PositionsPerStation; // of the path, from the building, with one spot open, two, and so on

    ::BuildingInfo* BuildingInfo = nullptr;

    ReactiveList<VisitorInfo*> Queue;
    Signal<VisitorInfo*> VisitorReady;         // stands at the head
    Signal<StationInfo*> CrossQueue;           // this spot is free and has nobody waiting: SQueue sends it somebody
    Signal<> CanWaitQueue, CanRemoveWaitQueue; // SEmployee has somebody stand by, or nobody any more
    int ArguingAmount = 0;                     // that can wait now
    bool CanAdd = true;                        // nobody was asked to stand by yet

    bool IsFull() const { return UseArguing && static_cast<int>(Queue.Count()) >= ArguingAmount; }
    bool VisitorCanBeTaken(VisitorInfo* visitor) const { return Queue.Contains(visitor); }

    void Construct();
    static constexpr auto Inject = &QueueInfo::Construct;
};
BOOST_DESCRIBE_STRUCT(QueueInfo, (),
                      (QueuePath, QueueDistance, UseArguing, ArgueAmount, MaxArgueAmount, ArguingPerStation,
                       SetNeedService, PreWaitPoint, PositionsPerStation))
