#pragma once
#include <array>
#include <boost/describe.hpp>
#include <memory>
#include <optional>

#include "engine/scene/Component.h"
#include "engine/world/models/Finish.h"
#include "engine/world/models/Mesh.h"
#include "engine/world/models/RecipeName.h"
#include "engine/world/models/Recipes.h"

using Tints = std::array<Color, 3>;

// Shows a mesh where its object is.
class Model : public Component {
public:
    using ListedAs = Model;

    RecipeName _recipe;
    Tints _tints{Color(1), Color(1), Color(1)}; // for the parts that the recipe leaves to whoever uses it

    Finish finish;
    Vec3 swell{1};              // it looks so many times as long to each side ...
    Vec3 swellFrom{0};          // ... from this place of the world, while it stays as it is
    std::optional<Mat4> tossed; // then it looks to have been moved so in the world, such as up

    Mat4 ShownPlace() const;

    const std::shared_ptr<const Mesh>& Shown() const; // made when first asked for; none without a recipe
    void Show(std::shared_ptr<const Mesh> mesh) { _mesh = std::move(mesh); }
    void Show(const RecipeName& recipe);

private:
    friend Container;
    struct Needs {
        Recipes& recipes;
    };
    Given<Needs> _needs;
    mutable std::shared_ptr<const Mesh> _mesh;
};
BOOST_DESCRIBE_STRUCT(Model, (), (_recipe, _tints))
