/*
 * Keeps a navmesh that fits the scene's ground and moves all who have a path, once in each walking
 * phase. Ground that comes or goes only sets groundHasChanged; the work waits until somebody asks
 * for Mesh, so many changes at once cost one rebuild.
 */
#include "engine/world/navigation/Navigation.h"

#include <algorithm>
#include <cmath>

#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/world/navigation/Ground.h"
#include "engine/world/navigation/NavMesh.h"
#include "engine/world/navigation/Walker.h"

static const ServiceKind<Navigation> navigationKind;

Navigation::Navigation() = default;
Navigation::~Navigation() = default;

void Navigation::Construct() {
    _needs->scene.phases.Add(Phase::Walking, [this] { Step(); });
}

const NavMesh* Navigation::Mesh() {
    if (!std::exchange(groundHasChanged, false)) return _mesh.get();
    const auto& walkable = _needs->scene.All<Walkable>();
    const auto& obstacles = _needs->scene.All<Obstacle>();
    const bool isUpToDate =
        _madeOf.size() == walkable.size() + obstacles.size() &&
        std::equal(walkable.begin(), walkable.end(), _madeOf.begin()) &&
        std::equal(obstacles.begin(), obstacles.end(), _madeOf.begin() + static_cast<std::ptrdiff_t>(walkable.size()));
    if (!isUpToDate) {
        _madeOf.assign(walkable.begin(), walkable.end());
        _madeOf.insert(_madeOf.end(), obstacles.begin(), obstacles.end());
        // If building throws, there is no mesh and _madeOf already names the new pieces, so the
        // same set isn't tried again.
        _mesh.reset();
        std::vector<NavMesh::Outline> ground;
        std::vector<NavMesh::Block> blocks;
        for (const Walkable* piece : walkable) ground.push_back(piece->Corners());
        for (const Obstacle* obstacle : obstacles) blocks.push_back({obstacle->Corners(), obstacle->_height});
        if (!ground.empty()) _mesh = std::make_unique<NavMesh>(ground, blocks);
    }
    return _mesh.get();
}

float Navigation::NextDistance() {
    static constexpr float Farthest = 1.6f, GoldenCut = 0.618034f; // spreads any number of people evenly
    // From 0 this gives about 0.99, 0.38, 1.37: each falls into a gap left by those before.
    return _lastDistance = std::fmod(_lastDistance + Farthest * GoldenCut, Farthest);
}

void Navigation::Step() {
    const float time = _needs->clock.DeltaTime();
    if (time == 0) return;
    // While this runs, nothing may enter or leave _walking, so a walker's Step must not lead to
    // Stop or SetDestination.
    _stops += std::erase_if(_walking, [time](Walker* walker) { return !walker->Step(time); });
}
