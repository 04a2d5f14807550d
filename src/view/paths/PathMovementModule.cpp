/*
 * Carries its owner along queued parts, a frame at a time: AddPath starts Ride with the first
 * part, and Ride goes on until the queue is empty.
 */
#include "view/paths/PathMovementModule.h"

#include <algorithm>

#include "engine/frame/Clock.h"

void PathMovementModule::AddPath(const PathMovementParameters& part, float speed) {
    // Only a pointer is kept, so the part has to outlive its ride.
    _parts.push_back({&part, part.GetPathTime(speed)});
    if (_parts.size() == 1) StartRoutine("ride", Ride());
}

Task<> PathMovementModule::Ride() {
    while (!_parts.empty()) {
        const auto [part, seconds] = _parts.front();
        for (float time = 0; time < seconds;) {
            co_await Frames{1};
            time += static_cast<float>(1.0 / Clock::StepsPerSecond);
            const PathPose pose = part->Path->AtPart(std::min(time / seconds, 1.f));
            Owner().SetPosition(pose.point);
            Owner().SetRotation(pose.Rotation());
        }
        _parts.pop_front();
        if (part->Trigger == PathTriggerType::Slide || part->Trigger == PathTriggerType::Fly) SlideCompleted.Raise();
    }
    // Emptied before the call, so that the callback may set another.
    if (const auto then = std::exchange(_onComplete, nullptr)) then();
}
