/*
 * Asks for the active scene first, so nothing is unloaded once another scene has become the active
 * one.
 */
#include "start/loading/BootstrapSafeguard.h"

#include "core/scenes/SceneList.h"
#include "engine/content/ContentKind.h"

static const ContentKind<BootstrapSafeguard> bootstrapSafeguardKind;

void BootstrapSafeguard::UnloadScene() {
    if (_needs->sceneList.Active() == SceneIndices::Bootstrap) _needs->sceneList.Unload(SceneIndices::Bootstrap);
}
