#include "park/slides/PassingRider.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/BezierPath.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Object.h"
#include "park/stations/StationInfo.h"

static const ContentKind<PassingRider> passingRiderKind;

static constexpr double SecondsOfAGuest = 9; // from the foot of the stairs into the water

void PassingRider::Start() {
    _served.Add(_station->VisitorServed.Subscribe([this](VisitorInfo*) { _lastServed = _needs->clock.GameTime(); }));
    StartRoutine("slide between guests", Slide());
}

bool PassingRider::IsLaneFree() const {
    return _station->IsUnlocked.Get() && _needs->clock.GameTime() - _lastServed > SecondsOfAGuest;
}

Task<> PassingRider::Slide() {
    Object* bather = nullptr;
    for (;;) {
        co_await Seconds{static_cast<double>(_pause)};
        if (!IsLaneFree()) continue;
        if (!bather) bather = &_needs->templates.Instantiate(*_bather.it, Owner());
        const double began = _needs->clock.GameTime();
        for (float part = 0; part < 1;) {
            part = std::min(static_cast<float>(_needs->clock.GameTime() - began) / _seconds, 1.f);
            const PathPose pose = _ride->AtPart(Evaluate(BezierEase::InQuad, part));
            bather->SetPosition(pose.point);
            bather->SetRotation(pose.Rotation());
            bather->SetActive(true);
            co_await Frames{1};
        }
        _splash.GetWithoutParent(*bather, _needs->mPool);
        bather->SetActive(false);
    }
}
