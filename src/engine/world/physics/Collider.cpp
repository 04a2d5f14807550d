#include "engine/world/physics/Collider.h"

#include <btBulletCollisionCommon.h>
#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

static const ContentKind<BoxCollider> boxColliderKind;
static const ContentKind<SphereCollider> sphereColliderKind;
static const ContentKind<CapsuleCollider> capsuleColliderKind;

Collider::Collider() = default;
Collider::~Collider() = default;

void Collider::Enable() {
    _shape = MakeShape();
    _body = std::make_unique<btCollisionObject>();
    _body->setCollisionShape(_shape.get());
    _body->setUserPointer(this);
    _pose = Owner().PoseVersion() - 1;
    MoveAlong();
    _needs->collisions.Add(*this);
}

void Collider::Disable() {
    _needs->collisions.Remove(*this);
    _body.reset();
    _shape.reset();
}

bool Collider::MoveAlong() {
    const Object& owner = Owner();
    if (_pose == owner.PoseVersion()) return false;
    const Mat4& world = owner.World();
    _pose = owner.PoseVersion();
    const Quat turn = owner.Rotation();
    const Vec3 centre = owner.ToWorld(_centre);
    _shape->setLocalScaling({glm::length(Vec3(world[0])), glm::length(Vec3(world[1])), glm::length(Vec3(world[2]))});
    _body->setWorldTransform(
        btTransform(btQuaternion(turn.x, turn.y, turn.z, turn.w), btVector3(centre.x, centre.y, centre.z)));
    return true;
}

std::unique_ptr<btCollisionShape> BoxCollider::MakeShape() const {
    return std::make_unique<btBoxShape>(btVector3(_size.x, _size.y, _size.z) / 2);
}
std::unique_ptr<btCollisionShape> SphereCollider::MakeShape() const { return std::make_unique<btSphereShape>(_radius); }
std::unique_ptr<btCollisionShape> CapsuleCollider::MakeShape() const {
    return std::make_unique<btCapsuleShape>(_radius, std::max(0.f, _height - 2 * _radius));
}
