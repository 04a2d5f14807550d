#include "engine/world/physics/BodyBox.h"

#include <btBulletDynamicsCommon.h>

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/world/physics/Body.h"

static const ContentKind<BodyBox> bodyBoxKind;

static btVector3 InBullet(Vec3 v) { return {v.x, v.y, v.z}; }
static btTransform At(Vec3 place) { return btTransform(btQuaternion::getIdentity(), InBullet(place)); }

struct BodyBox::World {
    World(Vec3 low, Vec3 high) {
        for (int axis = 0; axis < 3; ++axis) {
            Vec3 inwards(0);
            inwards[axis] = 1;
            AddWall(inwards, low[axis]);
            AddWall(-inwards, -high[axis]);
        }
        world.setForceUpdateAllAabbs(false);
    }
    ~World() {
        for (const auto& wall : walls) world.removeCollisionObject(wall.get());
    }
    void AddWall(Vec3 inwards, float distance) {
        shapes.push_back(std::make_unique<btStaticPlaneShape>(InBullet(inwards), distance));
        walls.push_back(std::make_unique<btRigidBody>(0, nullptr, shapes.back().get()));
        world.addRigidBody(walls.back().get());
    }

    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
    std::vector<std::unique_ptr<btCollisionShape>> shapes;
    std::vector<std::unique_ptr<btRigidBody>> walls;
};

BodyBox::BodyBox() = default;
BodyBox::~BodyBox() = default;

void BodyBox::Construct(PhaseList& phases) {
    phases.Add(Phase::Physics, [box = Ref<BodyBox>(*this)] {
        if (box && box->_world) box->Step();
    });
}

void BodyBox::Add(Body& body) {
    if (!_world) _world = std::make_unique<World>(_centre - _size / 2.f, _centre + _size / 2.f);
    _world->world.addRigidBody(body._body.get());
    _bodies.push_back(&body);
}

void BodyBox::Remove(Body& body) {
    _world->world.removeRigidBody(body._body.get());
    std::erase(_bodies, &body);
    if (_bodies.empty()) return _world.reset();
    for (Body* other : _bodies) other->_body->activate(); // it may have lain on this one
}

void BodyBox::Step() {
    static constexpr btScalar StepLength = 1.f / Clock::StepsPerSecond;
    _world->world.stepSimulation(StepLength, 0);
    for (Body* body : _bodies) {
        if (!body->_body->isActive()) continue;
        const btTransform& pose = body->_body->getWorldTransform();
        const btVector3& place = pose.getOrigin();
        const btQuaternion turn = pose.getRotation();
        body->Owner().SetLocalPosition({place.x(), place.y(), place.z()});
        body->Owner().SetLocalRotation(Quat(turn.w(), turn.x(), turn.y(), turn.z()));
    }
}

void BodyBox::Pass(double seconds) {
    if (!_world) return;
    for (auto i = std::llround(seconds * Clock::StepsPerSecond); i > 0; --i) Step();
}

BodyBox::Hit BodyBox::CastBall(Vec3 from, Vec3 to, float radius) const {
    if (!_world) return {};
    const btSphereShape ball(radius);
    btCollisionWorld::ClosestConvexResultCallback found(InBullet(from), InBullet(to));
    found.m_collisionFilterMask = btBroadphaseProxy::DefaultFilter; // no walls
    _world->world.convexSweepTest(&ball, At(from), At(to), found);
    if (!found.hasHit()) return {};
    return {static_cast<Body*>(found.m_hitCollisionObject->getUserPointer()),
            found.m_closestHitFraction * glm::distance(from, to)};
}

std::vector<Body*> BodyBox::FindWithin(Vec3 centre, Vec3 half) const {
    struct Touching : btCollisionWorld::ContactResultCallback {
        bool isTouching = false;
        btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper*, int, int,
                                 const btCollisionObjectWrapper*, int, int) override {
            isTouching |= point.getDistance() <= 0;
            return 0;
        }
    };
    btBoxShape shape(InBullet(half));
    btCollisionObject area;
    area.setCollisionShape(&shape);
    area.setWorldTransform(At(centre));
    std::vector<Body*> within;
    for (Body* body : _bodies) {
        Touching touching;
        _world->world.contactPairTest(&area, body->_body.get(), touching);
        if (touching.isTouching) within.push_back(body);
    }
    return within;
}
