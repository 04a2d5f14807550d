/*
 * Fills the process's container with the scene services, handing the process's scenes to
 * SceneList.
 */
#include "core/scenes/AddScenes.h"

#include "core/Process.h"
#include "core/scenes/MPrefabLoader.h"
#include "core/scenes/MSceneLoader.h"

void AddScenes(Process& process) {
    process.container.Make<SceneList>(process.scenes);
    process.container.Make<MPrefabLoader>();
    process.container.Make<MSceneLoader>();
}
