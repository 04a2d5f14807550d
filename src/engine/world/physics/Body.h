#pragma once
#include <boost/describe.hpp>
#include <memory>

#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/world/models/RecipeName.h"

class BodyBox;
class Recipes;
class btCollisionShape;
class btRigidBody;

// A rigid body: falls, rolls and bumps into others in the box that its object lies in. Its shape is that of the model
// beside it, or a simpler one, without hollows. Switched off it is out of the box, and whoever likes can move it.
class Body final : public Component {
public:
    RecipeName _recipe; // of its shape: who changes how it looks changes nothing about how it lies; empty: the model's

    Body();
    ~Body() override;
    void Enable() override; // where its object is by then
    void Disable() override;

private:
    friend class BodyBox;
    friend Container;
    struct Needs {
        Recipes& recipes;
    };
    Given<Needs> _needs;

    std::unique_ptr<btCollisionShape> MakeShape() const;

    BodyBox* _box = nullptr;
    std::unique_ptr<btCollisionShape> _shape;
    std::unique_ptr<btRigidBody> _body;
};
BOOST_DESCRIBE_STRUCT(Body, (), (_recipe))
