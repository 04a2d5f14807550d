#include "park/speech/DialogueInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

static const ContentKind<DialogueInfo> dialogueInfoKind;
