/*
 * Enters the component types of the loading phase into the Kinds passed in, along with SceneCover,
 * which MSceneLoader looks up in the cover it makes from a template.
 */
#include "core/GameKinds.h"
#include "core/scenes/SceneCover.h"
#include "core/start/Bootstrap.h"
#include "core/start/BootstrapIconFitter.h"
#include "core/start/BootstrapSafeguard.h"
#include "core/start/LoadingScreen.h"
#include "engine/content/Templates.h"
#include "engine/widgets/Backdrop.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "ui/elements/ProgressBarUIElement.h"

void AddLoadingKinds(Kinds& kinds) {
    kinds.Kind<Bootstrap>();
    kinds.Kind<BootstrapIconFitter>();
    kinds.Kind<BootstrapSafeguard>();
    kinds.Kind<LoadingScreen>();
    kinds.Kind<SceneCover>();
}
