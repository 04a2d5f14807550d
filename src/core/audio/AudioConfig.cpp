#include "core/audio/AudioConfig.h"

#include "engine/content/Services.h"

static const ServiceKind<AudioConfig> audioConfigKind;

void AudioConfig::Construct(Templates& templates) { templates.ReadInto(*this, "config/Audio"); }
