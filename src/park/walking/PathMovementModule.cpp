/*
 * Moves its owner along queued curves by working out the place from game time instead of advancing
 * it every frame. AddPath queues a piece, SelectNextPath takes the front one, and ProcessPath
 * fixes when its delay and the piece itself end. One update, asked for at that end, shows the last
 * place and starts the next piece, or calls the complete callback once the queue is empty. In
 * between, Show and MoveAlong place the owner for the moment they are given.
 */
#include "park/walking/PathMovementModule.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Vectors.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterTubeInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<PathMovementModule> pathMovementModuleKind;

static constexpr float Following = 0.1f; // share of the way to the point on the path that each step covers
static constexpr Vec3 Up(0, 1, 0);

// What is left, after so long, of a way of which each step covers a share.
static float LeftAfter(double seconds) {
    // Each step leaves 0.9 of the way, so ten steps leave about 0.35; a time before the start
    // counts as no steps and leaves all of it.
    return std::pow(1 - Following, static_cast<float>(std::max(seconds, 0.) * Clock::StepsPerSecond));
}
static Vec3 Normalised(Vec3 v) { return glm::length(v) < 1e-5f ? Vec3(0) : glm::normalize(v); }
static Vec3 TurnedAbout(Vec3 axis, float degrees, Vec3 v) {
    return degrees == 0 || axis == Vec3(0) ? v : glm::angleAxis(glm::radians(degrees), axis) * v;
}
static Quat Blend(Quat from, Quat to, float part) {
    // A quaternion and its negative are the same rotation; flipping one keeps the blend on the
    // shorter way round.
    return glm::normalize(from * (1 - part) + (glm::dot(from, to) < 0 ? -to : to) * part);
}
// The enumerator names are the animator's triggers, so renaming one changes the trigger that is
// set.
static const char* PoseOf(PathTriggerType type) { return boost::describe::enum_to_string(type, "Default"); }

void PathMovementModule::Construct() {
    if (auto* visitor = Owner().Find<VisitorInfo>()) visitor->PathMovementModule = this;
    PoolSpawn();
}

void PathMovementModule::Wake() {
    if (!_animator) _animator = Owner().Find<CharacterAnimator>();
}

void PathMovementModule::Enable() {
    if (_onPath) WaitForItsEnd();
}
void PathMovementModule::Disable() {
    if (_onPath) _needs->updateProvider.UnSubscribe(*this);
}

void PathMovementModule::SetOnPath(bool on) {
    // While inactive only the flag changes; Enable subscribes later if it is still set.
    if (std::exchange(_onPath, on) == on || !IsActive()) return;
    if (on)
        WaitForItsEnd();
    else
        _needs->updateProvider.UnSubscribe(*this);
}

void PathMovementModule::PoolSpawn() { _weight = _needs->random.Range("PathWeight", 0.7f, 1.3f); }

void PathMovementModule::PoolReset() {
    _params.clear();
    _onComplete = nullptr;
    SetOnPath(false);
    _lastTriggeredPath = PathTriggerType::Default;
}

void PathMovementModule::AddPath(const PathMovementParameters& path, float speed) {
    _params.emplace_back(path, speed);
    SelectNextPath();
}

void PathMovementModule::SetVisitor(VisitorInfo& visitor) { _visitorInfo = visitor; }

void PathMovementModule::SelectNextPath() {
    if (_onPath) return;
    if (_params.empty()) {
        // Emptied before the call, so the callback can set another one or add paths without being
        // called twice.
        if (const auto complete = std::exchange(_onComplete, nullptr)) complete();
        return;
    }
    const float speed = _params.front().second;
    _path = std::move(_params.front().first);
    _params.pop_front();
    if (_visitorInfo && _visitorInfo->CharacterTubeInfo) _visitorInfo->CharacterTubeInfo->State.Set(_path.TubeState);
    ProcessPath(speed);
}

void PathMovementModule::ProcessPath(float speed) {
    if (!_animator) return;
    _startPosition = Owner().Position();
    _began = _turnedAt = _needs->clock.GameTime();
    _delayEnds = _began + static_cast<double>(_path.Delay);
    // 6 units at speed 2 with a multiplier of 1.5 take 2 s; a delay of 0.5 s puts the end 2.5 s
    // after the beginning.
    _ends = _delayEnds + static_cast<double>(_path.GetPathTime(speed));
    // Needs the end time set above, since this subscribes for it. Pieces with the same pose in a
    // row set the trigger only once.
    SetOnPath(true);
    if (_path.Trigger != std::exchange(_lastTriggeredPath, _path.Trigger)) _animator->SetTrigger(PoseOf(_path.Trigger));
}

void PathMovementModule::WaitForItsEnd() {
    static constexpr double Rounding = 1e-6; // seconds
    _needs->updateProvider.SubscribeUpdate(*this, _ends - Rounding);
}

void PathMovementModule::OnProviderUpdate(float) {
    // Shown for the planned end, however late the update comes, and while still on the path, as
    // Show does nothing afterwards. The next piece starts from this place.
    Show(_ends);
    if (_path.Trigger == PathTriggerType::Slide || _path.Trigger == PathTriggerType::Fly) SlideCompleted.Raise();
    SetOnPath(false);
    SelectNextPath();
}

void PathMovementModule::Show(double time) {
    if (!_onPath || !_path.Path) return;
    PlaceAlong(time);
    TurnAlong(time);
}

void PathMovementModule::MoveAlong() { Show(_needs->clock.GameTime()); }

float PathMovementModule::DistanceAt(double time) const {
    const double part = time < _ends ? std::max(time - _delayEnds, 0.) / (_ends - _delayEnds) : 1;
    return Evaluate(_path.Ease, static_cast<float>(part)) * _path.Path->Length();
}

// Following a point by a share of the way each step, one falls behind by ever more steps, up to these, while the
// distance that there was at the start melts away. So the place is known without having gone all the steps.
void PathMovementModule::PlaceAlong(double time) {
    // With a share of 0.1 this is 9 steps, the sum of 0.9 + 0.81 + 0.729 and so on.
    static constexpr double MostBehind = (1 - Following) / Following / Clock::StepsPerSecond; // seconds
    const double behind = MostBehind * static_cast<double>(1 - LeftAfter(time - _delayEnds));
    Owner().SetPosition(PositionAt(DistanceAt(time - behind)) +
                        (_startPosition - PositionAt(0)) * LeftAfter(time - _began));
}

void PathMovementModule::TurnAlong(double time) {
    // Unlike the place, the turn builds on the present rotation, so the time since the last call
    // counts: 5 steps at once cover about 0.41 of what is left.
    const float part = 1 - LeftAfter(time - std::exchange(_turnedAt, time));
    Owner().SetRotation(Blend(Owner().Rotation(), RotationAt(DistanceAt(time)), part));
}

Vec3 PathMovementModule::Swing(Vec3 forward, float distance) const {
    // Points away from the turn: heading along z and soon 0.1 towards +x, the bend is -0.1 in x,
    // which a multiplier of 4 and a weight of 1 make 0.4 units outwards. A vertical path has no
    // side and gives no swing.
    const Vec3 bend = forward - _path.Path->AtDistance(distance + _path.NextPointOffset).direction;
    const Vec3 side = Normalised(glm::cross(forward, Up));
    return side * (_path.Multiplier * _weight * glm::dot(GetX0Z(bend), side));
}

Vec3 PathMovementModule::PositionAt(float distance) const {
    if (!IsSwung()) return _path.Path->PointAtDistance(distance) + _path.CharacterOffset;
    const PathPose on = _path.Path->AtDistance(distance);
    return on.point + _path.CharacterOffset + Swing(on.direction, distance);
}

Quat PathMovementModule::RotationAt(float distance) const {
    const PathPose on = _path.Path->AtDistance(distance);
    const Vec3 forward = on.direction;
    Vec3 view(forward.x, _path.LookUp ? 0 : forward.y, forward.z);
    // Up tips against the swing, so the body leans into the bend: on a level stretch, 0.4 units
    // with a NormalSize of 1 give about 22 degrees.
    if (IsSwung() && !_path.LookUp) return LookingAlong(view, Up * _path.NormalSize - Swing(forward, distance));
    if (_path.Trigger != PathTriggerType::Slide && _path.RotationOffset != Vec3(0)) {
        view = TurnedAbout(Normalised(glm::cross(on.normal, forward)), _path.RotationOffset.x, view);
        view = TurnedAbout(Normalised(on.normal), _path.RotationOffset.y, view);
        view = TurnedAbout(forward, _path.RotationOffset.z, view);
    }
    return LookingAlong(view);
}
