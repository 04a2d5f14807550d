#include "economy/speed/MSpeed.h"

#include "engine/content/Services.h"

static const ServiceKind<MSpeed> mSpeedKind;
