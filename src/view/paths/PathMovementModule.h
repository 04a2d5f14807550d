#pragma once
#include <deque>
#include <functional>

#include "engine/reactive/Signal.h"
#include "engine/scene/Component.h"
#include "view/paths/PathMovementParameters.h"

class VisitorInfo;

// Moves a visitor along the parts of a ride, one after the other.
class PathMovementModule : public Component {
public:
    Signal<> SlideCompleted; // the slide itself, whatever comes behind it

    void SetVisitor(VisitorInfo*) {}
    void SetCompleteCallback(std::function<void()> onComplete) { _onComplete = std::move(onComplete); } // once
    void AddPath(const PathMovementParameters& part, float speed);

private:
    struct Part {
        const PathMovementParameters* path;
        float seconds;
    };
    Task<> Ride();

    std::deque<Part> _parts; // the first one is ridden now
    std::function<void()> _onComplete;
};
