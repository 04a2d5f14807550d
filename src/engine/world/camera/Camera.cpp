/*
 * Turns places in the world into pixels and pixels back into rays, for a camera with or without
 * perspective. Drawing and WorldToScreen share ViewProjection; WorldToScreen sinks a place by Bent
 * first, and ScreenToRay undoes that sinking for rays with perspective. Both ways read the
 * object's position and rotation and the screen's size anew, so nothing has to be refreshed after
 * a move.
 */
#include "engine/world/camera/Camera.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/scene/Vectors.h"
#include "engine/world/Screen.h"

static const PictureKind<Camera> cameraKind;

static constexpr float Reach = 250; // units before and behind the camera: nothing vanishes because it stands too near
static constexpr float Nearest = 0.2f, Farthest = 600; // units that it sees with perspective

float Camera::Aspect() const { return _needs->screen.Aspect(); }

Mat4 Camera::ViewProjection() const {
    const float aspect = _needs->screen.Aspect(), width = _orthographicSize * aspect;
    const Mat4 projection = HasPerspective()
                                ? glm::perspective(glm::radians(_fieldOfView), aspect, Nearest, Farthest)
                                : glm::ortho(-width, width, -_orthographicSize, _orthographicSize, -Reach, Reach);
    // The conjugate is the inverse only of a rotation of length 1.
    const Mat4 view = glm::mat4_cast(glm::conjugate(Owner().Rotation())) * glm::translate(Mat4(1), -Owner().Position());
    return projection * view;
}

// With a bend of 0.001, a place 20 units off sinks by 0.4. Height doesn't count in the distance.
Vec3 Camera::Bent(Vec3 place) const {
    const float off = FlatDistance(place, Owner().Position());
    return place - Vec3(0, _bend * off * off, 0);
}

Vec2 Camera::WorldToScreen(Vec3 place) const {
    static constexpr float FarOff = 100; // screens
    const Vec4 seen = ViewProjection() * Vec4(Bent(place), 1);
    Vec2 fromCentre(seen);
    // Without perspective w is 1, so dividing changes nothing. With it, a w near zero or below
    // would throw the place far out or mirror it.
    if (seen.w >= Nearest)
        fromCentre /= seen.w;
    else
        fromCentre = (fromCentre == Vec2(0) ? Vec2(0, -1) : glm::normalize(fromCentre)) * FarOff;
    return (fromCentre * 0.5f + 0.5f) * _needs->screen.Size.Get();
}

// Towards the ground that is seen there. Where none is, a finger points at the sky.
Vec3 Camera::Unbent(Vec3 direction) const {
    const float height = Owner().Position().y, flat = glm::length(ToXZ(direction));
    const float steepness = direction.y / flat, below = steepness * steepness - 4 * _bend * height;
    // A negative root means that the ray passes over the bent ground.
    if (_bend == 0 || direction.y >= 0 || below < 0) return direction;
    // This is the nearer of two crossings. From height 10 with steepness -1 and bend 0.01 it is
    // about 11.3 units off; the new direction meets height 0 there.
    const float off = 2 * height / (-steepness + std::sqrt(below)); // height + off * steepness + _bend * off * off = 0
    return glm::normalize(Vec3(direction.x / flat * off, -height, direction.z / flat * off));
}

Ray Camera::ScreenToRay(Vec2 place) const {
    const float half = HasPerspective() ? std::tan(glm::radians(_fieldOfView) / 2) : _orthographicSize;
    // Without perspective, at size 20, a pixel three quarters up the screen lies 10 units above
    // the middle.
    const Vec2 fromCentre = (place / _needs->screen.Size.Get() * 2.f - 1.f) * half * Vec2(_needs->screen.Aspect(), 1);
    const Quat turned = Owner().Rotation();
    if (HasPerspective()) return {Owner().Position(), Unbent(turned * glm::normalize(Vec3(fromCentre, 1)))};
    return {Owner().Position() + turned * Vec3(fromCentre, 0), ForwardOf(turned)};
}
