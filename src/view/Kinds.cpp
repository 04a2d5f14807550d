/*
 * Adds the components of the park's view to the Kinds it is given, from cameras and tapping to
 * movement and marks. Each call passes on nothing but the type, and nothing is kept here.
 */
#include "core/GameKinds.h"
#include "core/audio/MVibration.h"
#include "engine/content/Templates.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/motion/Tweens.h"
#include "engine/world/Screen.h"
#include "engine/world/physics/Collisions.h"
#include "view/balls/DampenedObject.h"
#include "view/balls/MovableObject.h"
#include "view/buildings/BuildingUpgradeAnimator.h"
#include "view/camera/CameraMover.h"
#include "view/camera/CameraZoomModule.h"
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"
#include "view/effects/PoolEffectsInfo.h"
#include "view/input/Fingers.h"
#include "view/input/InputZoned.h"
#include "view/marks/ParkMarks.h"
#include "view/paths/PathMovementModule.h"
#include "view/slides/SlideGenerator.h"
#include "view/tapping/MouseClickableObject.h"
#include "view/tapping/MouseClickableRaycaster.h"
#include "view/tapping/UIClickableZone.h"
#include "view/zones/Paleness.h"

// Fingers, InputZoned and Collisions are not among them, as AddCameras makes these straight in the
// scene's container. MCamera and UIClickableZone are, and it finds those on the objects of a
// template.
void AddViewKinds(Kinds& kinds) {
    kinds.Kind<BuildingUpgradeAnimator>();
    kinds.Kind<CameraMover>();
    kinds.Kind<CameraZoomModule>();
    kinds.Kind<DampenedObject>();
    kinds.Kind<MCamera>();
    kinds.Kind<MouseClickableObject>();
    kinds.Kind<MouseClickableRaycaster>();
    kinds.Kind<MovableObject>();
    kinds.Kind<Paleness>();
    kinds.Kind<ParkMarks>();
    kinds.Kind<PathMovementModule>();
    kinds.Kind<PoolEffectsInfo>();
    kinds.Kind<QuestCameraMover>();
    kinds.Kind<SlideGenerator>();
    kinds.Kind<UIClickableZone>();
}
