#include "engine/world/camera/Camera.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/Screen.h"

static const PictureKind<Camera> cameraKind;

static constexpr float Reach = 250; // units before and behind the camera: nothing vanishes because it stands too near

float Camera::Aspect() const { return _needs->screen.Aspect(); }

Mat4 Camera::ViewProjection() const {
    const float width = _orthographicSize * _needs->screen.Aspect();
    const Mat4 projection = glm::ortho(-width, width, -_orthographicSize, _orthographicSize, -Reach, Reach);
    const Mat4 view = glm::mat4_cast(glm::conjugate(Owner().Rotation())) * glm::translate(Mat4(1), -Owner().Position());
    return projection * view;
}

Vec2 Camera::WorldToScreen(Vec3 place) const {
    return (Vec2(ViewProjection() * Vec4(place, 1)) * 0.5f + 0.5f) * _needs->screen.Size.Get();
}

Ray Camera::ScreenToRay(Vec2 place) const {
    const Vec2 fromCentre =
        (place / _needs->screen.Size.Get() * 2.f - 1.f) * _orthographicSize * Vec2(_needs->screen.Aspect(), 1);
    return {Owner().Position() + Owner().Rotation() * Vec3(fromCentre, 0), ForwardOf(Owner().Rotation())};
}
