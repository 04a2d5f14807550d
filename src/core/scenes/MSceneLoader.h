#pragma once
#include "core/scenes/SceneIndices.h"
#include "engine/reactive/Signal.h"

// Announces each change of scene.
class MSceneLoader {
public:
    Signal<SceneIndices> SceneLoaded;
};
