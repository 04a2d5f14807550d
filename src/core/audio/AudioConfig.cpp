/*
 * Registers AudioConfig as a service that reads itself from its document when it is constructed.
 */
#include "core/audio/AudioConfig.h"

#include "engine/content/Services.h"

static const ServiceKind<AudioConfig> audioConfigKind;
static const DocumentKind audioKind("config/Audio", &ReadAs<AudioConfig>);

void AudioConfig::Construct(Templates& templates) { templates.ReadInto(*this, "config/Audio"); }
