/*
 * Turns and sizes objects in the world from the camera listed last in their scene. Nothing is kept
 * between calls, so each Show works from where that camera is by then.
 */
#include "engine/world/camera/Billboards.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scene.h"
#include "engine/world/camera/Camera.h"

static const PictureKind<BillboardObject> billboardObjectKind;
static const PictureKind<Billboard3DIcon> billboard3DIconKind;
static const PictureKind<IconScaler> iconScalerKind;

// The one that shows the scene: only who draws it moves these.
static const Camera& CameraOf(const Component& component) { return *component.In().All<Camera>().back(); }

void BillboardObject::Show(double) { Owner().SetRotation(CameraOf(*this).Owner().Rotation()); }

void Billboard3DIcon::Show(double) {
    const Object& camera = CameraOf(*this).Owner();
    Owner().SetRotation(LookingAlong(ForwardOf(camera.Rotation())));
    // At 25 units with the default distance of 10 the scale is 2.5, which makes up for
    // perspective.
    if (_useAutoScale)
        Owner().SetLocalScale(Vec3(glm::distance(camera.Position(), Owner().Position()) / _defaultCameraDistance));
}

void IconScaler::Show(double) { Owner().SetLocalScale(Vec3(CameraOf(*this)._orthographicSize * _magicNumber)); }
