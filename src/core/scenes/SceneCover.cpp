/*
 * Holds the static ContentKind object that stands for SceneCover.
 */
#include "core/scenes/SceneCover.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/CanvasGroup.h"

static const ContentKind<SceneCover> sceneCoverKind;
