/*
 * Makes the swim tube of the park a kind of content.
 */
#include "park/characters/Tube.h"

#include "engine/content/ContentKind.h"

static const ContentKind<Tube> tubeKind;
