/*
 * Registers the camera's boundaries as a kind of content, no more.
 */
#include "view/camera/CameraMovementBoundaries.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

static const ContentKind<CameraMovementBoundaries> cameraMovementBoundariesKind;
