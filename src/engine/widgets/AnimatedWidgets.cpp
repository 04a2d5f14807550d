/*
 * Defines the static kind object for AnimatedWidgets, whose behaviour is all inline.
 */
#include "engine/widgets/AnimatedWidgets.h"

#include "engine/content/ContentKind.h"

static const PictureKind<AnimatedWidgets> animatedWidgetsKind;
