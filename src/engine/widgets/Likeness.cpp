#include "engine/widgets/Likeness.h"

#include "engine/content/ContentKind.h"

static const PictureKind<Likeness> likenessKind;
