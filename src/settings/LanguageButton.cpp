#include "settings/LanguageButton.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"

static const ContentKind<LanguageButton> languageButtonKind;
