#include "engine/widgets/TakesOnlyTaps.h"

#include "engine/content/ContentKind.h"

static const PictureKind<TakesOnlyTaps> takesOnlyTapsKind;
