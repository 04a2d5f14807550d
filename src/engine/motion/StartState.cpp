#include "engine/motion/StartState.h"

#include "engine/content/ContentKind.h"

static const PictureKind<StartState> startStateKind;
