#include "start/loading/BootstrapSafeguard.h"

#include "core/scenes/SceneList.h"
#include "engine/content/ContentKind.h"

static const ContentKind<BootstrapSafeguard> bootstrapSafeguardKind;

void BootstrapSafeguard::UnloadScene() {
    if (_scenes->Active() == SceneIndices::Bootstrap) _scenes->Unload(SceneIndices::Bootstrap);
}
