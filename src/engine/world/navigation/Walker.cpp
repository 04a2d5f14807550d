/*
 * Leads an object along the corners that the navmesh found. SetDestination fetches them and enters
 * the walker in Navigation's list, whose Step then calls the one here; BeginLeg prepares each
 * stretch between two corners. On the way _position counts, not the object's own, so whatever else
 * moves the object is overruled at the next step.
 */
#include "engine/world/navigation/Walker.h"

#include <spdlog/spdlog.h>
#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/navigation/NavMesh.h"

static const ContentKind<Walker> walkerKind;

void Walker::Disable() { Stop(); }

void Walker::Stop() {
    if (!HasPath()) return;
    // HasPath compares this index with the number of corners, so the path ends without being
    // cleared.
    _nextCorner = _corners.size();
    _remaining = _pace = 0;
    _needs->navigation._stops += std::erase(_needs->navigation._walking, this);
}

void Walker::SetDestination(Vec3 place) {
    if (!IsActive()) return;
    const float pace = _pace; // who is sent elsewhere on the way doesn't stop for it
    Stop();
    _position = Owner().Position();
    _corners.clear();
    if (const NavMesh* mesh = _needs->navigation.Mesh()) mesh->FindWay(_position, place, _corners, _bendDistance);
    if (_corners.empty()) {
        spdlog::warn("{} stays: no ground to walk on near ({}, {}, {})", Owner().name, place.x, place.y, place.z);
        return;
    }
    Vec3 from = _position;
    for (const Vec3 corner : _corners) _remaining += glm::distance(std::exchange(from, corner), corner);
    _nextCorner = 0;
    _pace = pace;
    _heading = AnglesOf(Owner().Rotation()).y;
    _needs->navigation._walking.push_back(this);
    BeginLeg();
}

void Walker::SetSteersRotation(bool on) {
    if (on && !_steers) _heading = AnglesOf(Owner().Rotation()).y;
    _steers = on;
}

void Walker::BeginLeg() {
    const Vec3 way = _corners[_nextCorner] - _position;
    _legLeft = glm::length(way);
    // Too short to give a direction; the one before stays.
    if (_legLeft < 1e-5f) return;
    _direction = way / _legLeft;
    if (way.x != 0 || way.z != 0) _wantedHeading = glm::degrees(std::atan2(way.x, way.z));
}

bool Walker::Step(float time) {
    if (_pace != _speed) _pace = std::min(_speed, _pace + _acceleration * time);
    float step = _pace * time;
    _remaining -= step;
    // One step may pass several corners: 0.5 with 0.2 left on this leg puts 0.3 into the next. At
    // the last corner the rest is dropped.
    for (; step >= _legLeft; BeginLeg()) {
        step -= _legLeft;
        _position = _corners[_nextCorner];
        if (++_nextCorner < _corners.size()) continue;
        _remaining = _pace = step = 0;
        break;
    }
    _legLeft -= step;
    _position += _direction * step;

    Owner().SetPosition(_position);
    if (_steers && _heading != _wantedHeading) Turn(time);
    return HasPath();
}

void Walker::Turn(float time) {
    // The remainder picks the shorter way round: from 350 to 10 degrees is 20, not -340.
    const float turn = std::remainder(_wantedHeading - _heading, 360.f), most = _turnSpeed * time;
    _heading = std::abs(turn) <= most ? _wantedHeading : _heading + std::copysign(most, turn);
    Owner().SetRotation(glm::angleAxis(glm::radians(_heading), Vec3(0, 1, 0)));
}
