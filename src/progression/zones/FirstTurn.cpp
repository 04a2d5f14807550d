#include "progression/zones/FirstTurn.h"

#include "engine/content/ContentKind.h"

static const ContentKind<FirstTurn> firstTurnKind;
