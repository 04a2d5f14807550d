#include "saves/cloud/CloudBootstrapPart.h"

#include "engine/content/Services.h"

static const ServiceKind<CloudBootstrapPart> cloudBootstrapPartKind;
