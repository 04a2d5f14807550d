#include "park/walking/PathMovementModule.h"

#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/motion/Tweens.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterTubeInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<PathMovementModule> pathMovementModuleKind;

static constexpr float Following = 0.1f; // share of the way to the point on the path that each step covers
static constexpr Vec3 Up(0, 1, 0);

static Vec3 Normalised(Vec3 v) { return glm::length(v) < 1e-5f ? Vec3(0) : glm::normalize(v); }
static Vec3 TurnedAbout(Vec3 axis, float degrees, Vec3 v) {
    return degrees == 0 || axis == Vec3(0) ? v : glm::angleAxis(glm::radians(degrees), axis) * v;
}
static Quat Blend(Quat from, Quat to, float part) {
    return glm::normalize(from * (1 - part) + (glm::dot(from, to) < 0 ? -to : to) * part);
}
static const char* PoseOf(PathTriggerType type) { return boost::describe::enum_to_string(type, "Default"); }

void PathMovementModule::Construct() {
    if (auto* visitor = Owner().Find<VisitorInfo>()) visitor->PathMovementModule = this;
    PoolSpawn();
}

void PathMovementModule::Wake() {
    if (!_animator) _animator = Owner().Find<CharacterAnimator>();
}

void PathMovementModule::Enable() {
    if (_onPath) _needs->updateProvider.SubscribeUpdate(*this);
}
void PathMovementModule::Disable() {
    if (_onPath) _needs->updateProvider.UnSubscribe(*this);
}

void PathMovementModule::SetOnPath(bool on) {
    if (std::exchange(_onPath, on) == on || !IsActive()) return;
    if (on)
        _needs->updateProvider.SubscribeUpdate(*this);
    else
        _needs->updateProvider.UnSubscribe(*this);
}

void PathMovementModule::PoolSpawn() { _weight = _needs->random.Range("PathWeight", 0.7f, 1.3f); }

void PathMovementModule::PoolReset() {
    _running.Kill();
    _params.clear();
    _onComplete = nullptr;
    SetOnPath(false);
    _stepsToTurn = 0;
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
    _t = 0;
    SetOnPath(true);
    if (_path.Trigger != std::exchange(_lastTriggeredPath, _path.Trigger)) _animator->SetTrigger(PoseOf(_path.Trigger));
    _running = _needs->tweens.Value(0, 1, static_cast<double>(_path.GetPathTime(speed)), [this](float t) { _t = t; })
                   .With(_path.Ease)
                   .After(static_cast<double>(_path.Delay))
                   .Then([this] { OnPathEnded(); })
                   .On(Owner());
}

void PathMovementModule::OnPathEnded() {
    TurnAlong();
    if (_path.Trigger == PathTriggerType::Slide || _path.Trigger == PathTriggerType::Fly) SlideCompleted.Raise();
    SetOnPath(false);
    SelectNextPath();
}

void PathMovementModule::OnProviderUpdate(float) {
    if (!_path.Path) return;
    _distance = _t * _path.Path->Length();
    ++_stepsToTurn;
    Owner().SetPosition(glm::mix(Owner().Position(), WantedPosition(), Following));
}

void PathMovementModule::TurnAlong() {
    if (_stepsToTurn == 0 || !_path.Path) return;
    const float part = 1 - std::pow(1 - Following, static_cast<float>(std::exchange(_stepsToTurn, 0)));
    Owner().SetRotation(Blend(Owner().Rotation(), WantedRotation(), part));
}

Vec3 PathMovementModule::Swing(Vec3 forward) const {
    const Vec3 bend = forward - _path.Path->AtDistance(_distance + _path.NextPointOffset).direction;
    const Vec3 side = Normalised(glm::cross(forward, Up));
    return side * (_path.Multiplier * _weight * glm::dot(Vec3(bend.x, 0, bend.z), side));
}

Vec3 PathMovementModule::WantedPosition() const {
    if (!IsSwung()) return _path.Path->PointAtDistance(_distance) + _path.CharacterOffset;
    const PathPose on = _path.Path->AtDistance(_distance);
    return on.point + _path.CharacterOffset + Swing(on.direction);
}

Quat PathMovementModule::WantedRotation() const {
    const PathPose on = _path.Path->AtDistance(_distance);
    const Vec3 forward = on.direction;
    Vec3 view(forward.x, _path.LookUp ? 0 : forward.y, forward.z);
    if (IsSwung() && !_path.LookUp) return LookingAlong(view, Up * _path.NormalSize - Swing(forward));
    if (_path.Trigger != PathTriggerType::Slide && _path.RotationOffset != Vec3(0)) {
        view = TurnedAbout(Normalised(glm::cross(on.normal, forward)), _path.RotationOffset.x, view);
        view = TurnedAbout(Normalised(on.normal), _path.RotationOffset.y, view);
        view = TurnedAbout(forward, _path.RotationOffset.z, view);
    }
    return LookingAlong(view);
}
