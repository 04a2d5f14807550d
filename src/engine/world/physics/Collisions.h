#pragma once
#include <memory>
#include <vector>

#include "engine/world/camera/Camera.h"

class btBroadphaseInterface;
class btCollisionConfiguration;
class btCollisionWorld;
class btDispatcher;
class Collider;

// Collision: all colliders of a scene, which raycasts hit. They follow their objects when somebody casts a ray.
class Collisions {
public:
    static constexpr int AllLayers = -1;
    static constexpr std::size_t MostHits = 10;

    struct Hit {
        Collider* collider;
        Vec3 place;
        float distance;
    };

    Collisions();
    ~Collisions();

    // What the ray goes through, however far, the nearest first. `layers` has a bit for each layer.
    std::vector<Hit> Cast(const Ray& ray, int layers = AllLayers);

    std::vector<Collider*> FindTouching(const Collider& collider); // it is active

private:
    friend class Collider;
    void FollowObjects();
    void Add(Collider& collider);
    void Remove(Collider& collider);

    std::unique_ptr<btCollisionConfiguration> _configuration;
    std::unique_ptr<btDispatcher> _dispatcher;
    std::unique_ptr<btBroadphaseInterface> _broadphase;
    std::unique_ptr<btCollisionWorld> _world;
    std::vector<Collider*> _colliders;
};
