#pragma once
#include <cstdint>
#include <memory>
#include <vector>
#include "engine/scene/Given.h"

class Clock;
class Ground;
class NavMesh;
class Scene;
class Walker;

// Moves everybody in a scene who is on the way somewhere, over the ground that the scene marks as Walkable.
class Navigation {
public:
    Navigation();
    ~Navigation();
    void Construct();
    static constexpr auto Inject = &Navigation::Construct;

    // Nothing while the scene has no walkable ground. Made again when ground or obstacles come or go, not when they
    // move.
    const NavMesh* Mesh();
    bool groundHasChanged = true; // perhaps back to what it was

    std::uint64_t Stops() const { return _stops; } // how often somebody came to the end of a path, or was stopped on it

    // How far out somebody new goes round bends, in units: so people do not all walk in one line.
    float NextDistance();

private:
    friend class Walker;
    void Step();

    friend Container;
    struct Needs {
        Scene& scene;
        const Clock& clock;
    };
    Given<Needs> _needs;
    std::unique_ptr<NavMesh> _mesh;
    std::vector<const Ground*> _madeOf;
    float _lastDistance = 0;
    std::vector<Walker*> _walking; // those that have a path
    std::uint64_t _stops = 0;
};
