#pragma once

class StationInfo;
class VisitorInfo;

// Takes it out of the queue; none while the spot is taken or nobody stands at the head.
VisitorInfo* TakeNextVisitor(const StationInfo& station);
