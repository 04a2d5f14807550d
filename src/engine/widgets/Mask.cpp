#include "engine/widgets/Mask.h"

#include "engine/content/ContentKind.h"

static const PictureKind<Mask> maskKind;
