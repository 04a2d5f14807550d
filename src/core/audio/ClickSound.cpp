/*
 * Registers ClickSound, so that content can put it beside a button.
 */
#include "core/audio/ClickSound.h"

#include "engine/content/ContentKind.h"

static const ContentKind<ClickSound> clickSoundKind;
