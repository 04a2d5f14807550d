/*
 * Marks the world camera as resting from the current game time while enabled, and clears the mark
 * when disabled.
 */
#include "view/camera/RestsCamera.h"

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "view/camera/MCamera.h"

static const ContentKind<RestsCamera> restsCameraKind;

void RestsCamera::Enable() { _needs->mCamera.WorldCamera().restsSince = _needs->clock.GameTime(); }
void RestsCamera::Disable() { _needs->mCamera.WorldCamera().restsSince.reset(); }
