#include "park/speech/EmojiOwnerInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

static const ContentKind<EmojiOwnerInfo> emojiOwnerInfoKind;
