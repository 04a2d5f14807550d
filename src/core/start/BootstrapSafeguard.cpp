/*
 * Unloads the loading scene if it is still the active one.
 */
#include "core/start/BootstrapSafeguard.h"

#include "core/scenes/SceneList.h"

void BootstrapSafeguard::UnloadScene() {
    if (_scenes->Active() == SceneIndices::Bootstrap) _scenes->Unload(SceneIndices::Bootstrap);
}
