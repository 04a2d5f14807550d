/*
 * Shows a bather sliding down a lane while no guest needs it. Rides follow a fixed rhythm counted
 * from _firstRide, so Show works out from the clock alone which ride is on and how far it has
 * come. SetOff prepares the rider when a ride is first seen, SlideTo moves it, and Land plays the
 * splash once. The times at which guests were served are kept in _servedAt and decide which rides
 * are left out.
 */
#include "park/slides/PassingRider.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ApplyPose.h"
#include "engine/motion/BezierPath.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Object.h"
#include "engine/world/models/Figure.h"
#include "engine/world/particles/ParticleSystem.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"

static const ContentKind<PassingRider> passingRiderKind;

// When a guest is in the lane, in seconds after a helper let them run to the stairs.
static constexpr double GuestIsUp = 5.5, GuestIsDown = 9;

static constexpr double LongestTrail = 0.5; // seconds for which spray is in the air

void PassingRider::Start() {
    // The random part keeps lanes that start together from sliding in step.
    _firstRide = _needs->clock.GameTime() + _needs->random.Value("PassingRider") * Round();
    _served.Add(_station->VisitorServed.Subscribe([this](VisitorInfo*) {
        const double now = _needs->clock.GameTime(), ride = static_cast<double>(_rideTime);
        // A guest is forgotten after 9 + 2.6 = 11.6 s by default. The ride's time is added because
        // a ride that began that long ago may still ask about the lane.
        std::erase_if(_servedAt, [=](double served) { return served + GuestIsDown + ride < now; });
        _servedAt.push_back(now);
    }));
}

bool PassingRider::IsLaneFree(double began) const {
    // A ride must end before a guest is up or begin after they are down. For one served at 100 s
    // the lane is taken from 105.5 to 109: a ride of 2.6 s may begin at 102, as it ends at 104.6,
    // but not at 103.
    const double end = began + static_cast<double>(_rideTime);
    return _station->IsUnlocked.Get() && std::ranges::all_of(_servedAt, [=](double served) {
               return end < served + GuestIsUp || served + GuestIsDown < began;
           });
}

// Each lane of a building has riders of its own, so that nobody slides beside his double.
TemplateOf<Figure> PassingRider::LookAt(double began) const {
    const std::vector<StationInfo*>& lanes = _station->BuildingInfo->Stations;
    const auto lane = static_cast<std::size_t>(std::ranges::find(lanes, _station.Get()) - lanes.begin());
    // Needs at least as many looks as lanes, or the remainder below would divide by 0. With 12
    // looks and 3 lanes each lane has 4: in lane 1, a ride that began at 10 s with rounds of 4.8 s
    // is number 3 and gets look 4 + 3 = 7.
    const std::size_t each = _looks.size() / lanes.size();
    const auto ride = static_cast<std::size_t>(began / Round() + 1); // one may have begun before 0
    return _looks[lane * each + ride % each];
}

void PassingRider::Show(double) {
    const double now = _needs->clock.GameTime(), seconds = static_cast<double>(_rideTime);
    // The latest start that is not after now. With a first ride at 3 and rounds of 4.8 s, at 10 s
    // one whole round has passed, so the ride began at 7.8 and has run for 2.2 s.
    const double began = _firstRide + std::floor((now - _firstRide) / Round()) * Round();
    const bool isSliding = now <= began + seconds;
    // The bath is shown only after a slide that was seen. Comparing for equality works because the
    // same round gives exactly the same number each time.
    const bool isSeen =
        isSliding ? IsLaneFree(began) : began == _lastRide && now <= began + seconds + static_cast<double>(_bathTime);
    if (!isSeen) {
        if (_rider) _rider->SetActive(false);
        return;
    }
    if (std::exchange(_lastRide, began) != began) SetOff(began);
    // SetOff may have left the rider a little behind; this brings it to where it belongs now. Land
    // runs once, in the first frame seen after the slide.
    if (isSliding)
        SlideTo(now - began);
    else if (!std::exchange(_hasLanded, true))
        Land(now - began - seconds);
}

void PassingRider::SlideTo(double time) {
    const float part = static_cast<float>(time) / _rideTime;
    ApplyPose(*_rider, _ride->AtPart(Evaluate(BezierEase::InQuad, part)));
}

// Whoever looks only now sees the spray of the last moments, too.
void PassingRider::SetOff(double began) {
    if (!_rider) _rider = &_needs->templates.Instantiate(*_bather.it, Owner());
    // Someone who looks 2 s into the ride finds the rider put at 1.5 s first, with the trail
    // started there and run ahead by 0.5 s. Early in a ride there is less to catch up with: after
    // 0.2 s it starts from 0.
    const double slid = _needs->clock.GameTime() - began, trailed = std::min(slid, LongestTrail);
    SlideTo(slid - trailed);
    _rider->SetActive(true);
    for (ParticleSystem* trail : _rider->FindAllBelow<ParticleSystem>()) {
        trail->Play();
        trail->Skip(trailed);
    }
    _rider->Find<Figure>()->LookLike(LookAt(began));
    _rider->Find<Animator>()->Play("Slide");
    _hasLanded = false;
}

void PassingRider::Land(double ago) {
    // The trail has to stop at the end of the slide, before the rider jumps to the landing.
    SlideTo(static_cast<double>(_rideTime)); // where the spray ends
    for (ParticleSystem* trail : _rider->FindAllBelow<ParticleSystem>()) trail->Stop();
    ApplyPose(*_rider, *_landing);
    const Vec3 size(_rider->Find<Figure>()->_size);
    // The splash is run ahead by the time since the slide ended, so a late frame doesn't delay it.
    _splash.GetWorldSpace(_landing->Position(), Quat(1, 0, 0, 0), size, _needs->mPool).Skip(ago);
    _ripples.GetWithoutParent(*_rider, _needs->mPool);
    _rider->Find<Animator>()->Play("BobUp");
}
