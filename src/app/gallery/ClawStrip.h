#pragma once
#include "render/Picture.h"

// The claw machine during a grab: twelve pictures in one, to see that the claw sways, the sweets lie still and fly into
// its head one after the other. The stages are counted from 0.
Picture DrawClawStrip(int stage, double secondsApart, double from);
