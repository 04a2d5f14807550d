#include "park/service/NextVisitor.h"

#include "park/characters/CharacterInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"

VisitorInfo* TakeNextVisitor(const StationInfo& station) {
    auto& queue = station.QueueInfo->Queue;
    if (!station.IsAvailable.Get() || queue.Empty()) return nullptr;
    VisitorInfo* visitor = queue[0];
    if (!ReadyForProcess(visitor->CharacterInfo->State.Get())) return nullptr; // it will say when it is there
    queue.Remove(visitor);
    return visitor;
}
