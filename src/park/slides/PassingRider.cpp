#include "park/slides/PassingRider.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/BezierPath.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Object.h"
#include "park/stations/StationInfo.h"

static const ContentKind<PassingRider> passingRiderKind;

// When a guest is in the lane, in seconds after a helper let them run to the stairs.
static constexpr double GuestIsUp = 5.5, GuestIsDown = 9;

void PassingRider::Start() {
    _served.Add(
        _station->VisitorServed.Subscribe([this](VisitorInfo*) { _guests.push_back(_needs->clock.GameTime()); }));
    StartRoutine("slide between guests", Slide());
}

// For a whole ride.
bool PassingRider::IsLaneFree() {
    const double now = _needs->clock.GameTime(), end = now + static_cast<double>(_seconds);
    std::erase_if(_guests, [now](double served) { return served + GuestIsDown < now; });
    return _station->IsUnlocked.Get() &&
           std::ranges::all_of(_guests, [end](double served) { return end < served + GuestIsUp; });
}

Task<> PassingRider::Slide() {
    for (;;) {
        co_await Seconds{static_cast<double>(_pause)};
        while (!IsLaneFree()) co_await Seconds{0.5};
        if (!_rider) _rider = &_needs->templates.Instantiate(*_bather.it, Owner());
        _began = _needs->clock.GameTime();
        Place(0);
        _rider->SetActive(true);
        co_await Seconds{static_cast<double>(_seconds)};
        Place(1);
        _splash.GetWithoutParent(*_rider, _needs->mPool);
        _rider->SetActive(false);
    }
}

void PassingRider::Show(double) {
    if (!_rider || !_rider->IsActive()) return;
    Place(std::min(static_cast<float>(_needs->clock.GameTime() - _began) / _seconds, 1.f));
}

void PassingRider::Place(float part) {
    const PathPose pose = _ride->AtPart(Evaluate(BezierEase::InQuad, part));
    _rider->SetPosition(pose.point);
    _rider->SetRotation(pose.Rotation());
}
