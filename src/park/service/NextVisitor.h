#pragma once
#include <functional>

#include "engine/frame/Task.h"

class StationInfo;
class Tweens;
class VisitorInfo;

// Calls it as the spot becomes free and as somebody reaches the head of its queue. Once open, it invites from others.
void WhenItMayBeTaken(StationInfo& station, const std::function<void()>& take);

// Takes it out of the queue; none while the spot is taken or nobody stands at the head.
VisitorInfo* TakeNextVisitor(const StationInfo& station);

// Books the spot for a visitor, calls an employee to it and sends the visitor there.
Task<> SendVisitorToStation(Tweens* tweens, VisitorInfo* visitor, StationInfo* station);

// The only open spot of its line, and somebody waits in that. Spots that share a line call an employee with each
// visitor they take.
bool SomebodyWaits(const StationInfo& station);
