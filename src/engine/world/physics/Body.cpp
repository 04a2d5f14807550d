#include "engine/world/physics/Body.h"

#include <BulletCollision/CollisionShapes/btShapeHull.h>
#include <btBulletDynamicsCommon.h>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/models/Model.h"
#include "engine/world/models/Recipes.h"
#include "engine/world/physics/BodyBox.h"

static const ContentKind<Body> bodyKind;

static constexpr float Roundness = 0.04f; // radius of its edges, in units
static constexpr float Friction = 0.4f, Bounce = 0.15f;
static constexpr float AirDrag = 0.05f, TurningDrag = 0.3f; // shares of the speed lost in a second

Body::Body() = default;
Body::~Body() = default;

void Body::Enable() {
    _box = Owner().Parent() ? Owner().Parent()->Find<BodyBox>() : nullptr;
    if (!_box) return; // in the pool
    if (!_shape) _shape = MakeShape();
    const Vec3 scale = Owner().LocalScale(), place = Owner().LocalPosition();
    const Quat turn = Owner().LocalRotation();
    _shape->setLocalScaling({scale.x, scale.y, scale.z});

    static constexpr float Mass = 1;
    btVector3 inertia;
    _shape->calculateLocalInertia(Mass, inertia);
    btRigidBody::btRigidBodyConstructionInfo settings(Mass, nullptr, _shape.get(), inertia);
    settings.m_startWorldTransform =
        btTransform({turn.x, turn.y, turn.z, turn.w}, btVector3(place.x, place.y, place.z));
    settings.m_friction = Friction;
    settings.m_restitution = Bounce;
    settings.m_linearDamping = AirDrag;
    settings.m_angularDamping = TurningDrag;
    _body = std::make_unique<btRigidBody>(settings);
    _body->setUserPointer(this);
    _box->Add(*this);
}

void Body::Disable() {
    if (!_body) return;
    _box->Remove(*this);
    _body.reset();
}

// Round at its edges, which is much quicker than sharp ones where many lie on each other.
std::unique_ptr<btCollisionShape> Body::MakeShape() const {
    const auto mesh = _recipe.name.empty() ? Owner().Find<Model>()->Shown() : _needs->recipes.Get(_recipe.name);
    btConvexHullShape exact;
    for (const Vertex& vertex : mesh->vertices) {
        const Vec3 inner = vertex.position - glm::clamp(vertex.position, Vec3(-Roundness), Vec3(Roundness));
        exact.addPoint({inner.x, inner.y, inner.z}, false);
    }
    exact.recalcLocalAabb();
    exact.setMargin(0);
    btShapeHull simple(&exact);
    simple.buildHull(0);
    auto hull = std::make_unique<btConvexHullShape>();
    for (int i = 0; i < simple.numVertices(); ++i) hull->addPoint(simple.getVertexPointer()[i], false);
    hull->recalcLocalAabb();
    hull->setMargin(Roundness);
    return hull;
}
