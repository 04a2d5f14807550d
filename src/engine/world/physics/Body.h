#pragma once
#include <boost/describe.hpp>
#include <memory>

#include "engine/scene/Component.h"

class BodyBox;
class btCollisionShape;
class btRigidBody;

// A rigid body: falls, rolls and bumps into others in the box that its object lies in. Its shape is that of the model
// beside it, without the hollows. Switched off it is out of the box, and whoever likes can move it.
class Body final : public Component {
public:
    Body();
    ~Body() override;
    void Enable() override; // where its object is by then
    void Disable() override;

private:
    friend class BodyBox;
    std::unique_ptr<btCollisionShape> MakeShape() const;

    BodyBox* _box = nullptr;
    std::unique_ptr<btCollisionShape> _shape;
    std::unique_ptr<btRigidBody> _body;
};
BOOST_DESCRIBE_STRUCT(Body, (), ())
