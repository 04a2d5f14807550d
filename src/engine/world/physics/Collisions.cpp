#include "engine/world/physics/Collisions.h"

#include <btBulletCollisionCommon.h>

#include <algorithm>

#include "engine/content/Services.h"
#include "engine/world/physics/Collider.h"

static const ServiceKind<Collisions> collisionsKind;

static constexpr float Far = 1000; // units: beyond the end of any park

static btVector3 ToBullet(Vec3 v) { return {v.x, v.y, v.z}; }

Collisions::Collisions()
    : _configuration(std::make_unique<btDefaultCollisionConfiguration>()),
      _dispatcher(std::make_unique<btCollisionDispatcher>(_configuration.get())),
      _broadphase(std::make_unique<btDbvtBroadphase>()),
      _world(std::make_unique<btCollisionWorld>(_dispatcher.get(), _broadphase.get(), _configuration.get())) {
    _world->setForceUpdateAllAabbs(false);
}

Collisions::~Collisions() = default;

void Collisions::Add(Collider& collider) {
    _colliders.push_back(&collider);
    _world->addCollisionObject(collider._body.get(), 1 << collider._layer, AllLayers);
}

void Collisions::Remove(Collider& collider) {
    _world->removeCollisionObject(collider._body.get());
    std::erase(_colliders, &collider);
}

void Collisions::FollowObjects() {
    for (Collider* collider : _colliders)
        if (collider->MoveAlong()) _world->updateSingleAabb(collider->_body.get());
}

std::vector<Collider*> Collisions::FindTouching(const Collider& collider) {
    struct Contacts : btCollisionWorld::ContactResultCallback {
        const btCollisionObject* of = nullptr;
        std::vector<Collider*> found;
        btScalar addSingleResult(btManifoldPoint&, const btCollisionObjectWrapper* a, int, int,
                                 const btCollisionObjectWrapper* b, int, int) override {
            const btCollisionObject* other =
                a->getCollisionObject() == of ? b->getCollisionObject() : a->getCollisionObject();
            auto* touching = static_cast<Collider*>(other->getUserPointer());
            if (std::ranges::find(found, touching) == found.end()) found.push_back(touching);
            return 0;
        }
    } contacts;
    FollowObjects();
    contacts.of = collider._body.get();
    contacts.m_collisionFilterGroup = contacts.m_collisionFilterMask = AllLayers;
    _world->contactTest(collider._body.get(), contacts);
    return contacts.found;
}

std::vector<Collisions::Hit> Collisions::Cast(const Ray& ray, int layers) {
    FollowObjects();
    const btVector3 from = ToBullet(ray.from), to = ToBullet(ray.from + ray.direction * Far);
    btCollisionWorld::AllHitsRayResultCallback found(from, to);
    found.m_collisionFilterGroup = AllLayers;
    found.m_collisionFilterMask = layers;
    _world->rayTest(from, to, found);

    std::vector<Hit> hits;
    for (int i = 0; i < found.m_collisionObjects.size(); ++i) {
        const btVector3& place = found.m_hitPointWorld[i];
        hits.push_back({static_cast<Collider*>(found.m_collisionObjects[i]->getUserPointer()),
                        {place.x(), place.y(), place.z()},
                        found.m_hitFractions[i] * Far});
    }
    std::sort(hits.begin(), hits.end(), [](const Hit& a, const Hit& b) { return a.distance < b.distance; });
    if (hits.size() > MostHits) hits.resize(MostHits);
    return hits;
}
