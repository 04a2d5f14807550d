/*
 * Registers the three camera components as kinds of content; VirtualCamera is known here through
 * CameraBrain.h.
 */
#include "engine/content/EngineKinds.h"
#include "engine/content/Templates.h"
#include "engine/world/Screen.h"
#include "engine/world/camera/Camera.h"
#include "engine/world/camera/CameraBrain.h"

void AddCameraKinds(Kinds& kinds) {
    kinds.Kind<Camera>();
    kinds.Kind<CameraBrain>();
    kinds.Kind<VirtualCamera>();
}
