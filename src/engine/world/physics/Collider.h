#pragma once
#include <boost/describe.hpp>
#include <memory>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"
#include "engine/world/physics/Collisions.h"

class btCollisionObject;
class btCollisionShape;

// A collider, or hitbox: what a ray can hit, where its object is. Switched off, rays go through.
class Collider : public Component {
public:
    Vec3 _centre{0}; // from the object
    int _layer = 0;  // 0 to 31; who casts a ray names the layers that it hits

    Collider();
    ~Collider() override;
    void Enable() override;
    void Disable() override;

protected:
    virtual std::unique_ptr<btCollisionShape> MakeShape() const = 0;

private:
    friend class Collisions;
    bool MoveAlong(); // false when it already is where its object is

    friend Container;
    struct Needs {
        Collisions& collisions;
    };
    Given<Needs> _needs;
    std::unique_ptr<btCollisionShape> _shape;
    std::unique_ptr<btCollisionObject> _body;
    unsigned _pose = 0;
};
BOOST_DESCRIBE_STRUCT(Collider, (), (_centre, _layer))

class BoxCollider : public Collider {
public:
    Vec3 _size{1};

protected:
    std::unique_ptr<btCollisionShape> MakeShape() const override;
};
BOOST_DESCRIBE_STRUCT(BoxCollider, (Collider), (_size))

class SphereCollider : public Collider {
public:
    float _radius = 0.5f;

protected:
    std::unique_ptr<btCollisionShape> MakeShape() const override;
};
BOOST_DESCRIBE_STRUCT(SphereCollider, (Collider), (_radius))

// Stands upright, with round ends.
class CapsuleCollider : public Collider {
public:
    float _radius = 0.5f;
    float _height = 2; // with both ends

protected:
    std::unique_ptr<btCollisionShape> MakeShape() const override;
};
BOOST_DESCRIBE_STRUCT(CapsuleCollider, (Collider), (_radius, _height))
