/*
 * Defines the static kind object for CanvasGroup, which holds only settings.
 */
#include "engine/widgets/CanvasGroup.h"

#include "engine/content/ContentKind.h"

static const PictureKind<CanvasGroup> canvasGroupKind;
