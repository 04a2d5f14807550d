#include "core/GameKinds.h"
#include "engine/content/Templates.h"
#include "view/speech/SLevelStartSpeech.h"

// Registers LevelStartSpeechInfo as a kind with the kinds given.
void AddSpeechKinds(Kinds& kinds) { kinds.Kind<LevelStartSpeechInfo>(); }
