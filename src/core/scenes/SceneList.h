#pragma once
#include <functional>
#include <map>
#include <optional>

#include "core/scenes/SceneIndices.h"
#include "engine/frame/Task.h"

class Scene;
class Scenes;

enum class SceneMode {
    Single,   // in place of all others
    Additive, // beside them
};

// The scenes of the game by their numbers: how each is made, and which of them are there.
class SceneList {
public:
    explicit SceneList(Scenes& scenes) : _scenes(scenes) {}

    // How to fill a new scene, in place of its template in assets/scenes/.
    void Compose(SceneIndices index, std::function<void(Scene&)> compose);

    // Makes it at the end of the step, and goes on then. With Single the old ones end whole before it is made; beside a
    // park a scene finds what that has, and ends with it. What goes wrong in making it ends the game: there is nothing
    // else to show.
    Task<> Load(SceneIndices index, SceneMode mode);
    void Unload(SceneIndices index); // at the end of the step; harmless when it isn't there

    bool IsLoaded(SceneIndices index) const;
    std::optional<SceneIndices> Active() const; // the one that was there first

    // Stays when others are replaced: for what covers the screen meanwhile.
    Scene& Kept();

private:
    Scene* ParkFor(SceneIndices index, SceneMode mode) const; // that it stands beside; none: it stands alone
    void Make(SceneIndices index, SceneMode mode);

    Scenes& _scenes;
    std::map<SceneIndices, std::function<void(Scene&)>> _composers;
    Signal<SceneIndices> _made;
};
