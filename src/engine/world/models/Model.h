#pragma once
#include <array>
#include <boost/describe.hpp>
#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "engine/world/models/Finish.h"
#include "engine/world/models/Mesh.h"

using Tints = std::array<Color, 3>;

// Shows a mesh where its object is.
class Model : public Component {
public:
    using ListedAs = Model;

    std::string _recipe;                        // "nature/Palm"
    Tints _tints{Color(1), Color(1), Color(1)}; // for the parts that the recipe leaves to whoever uses it

    Finish finish;

    const std::shared_ptr<const Mesh>& Shown() const { return _mesh; } // none until it has one
    void Show(std::shared_ptr<const Mesh> mesh) { _mesh = std::move(mesh); }

private:
    std::shared_ptr<const Mesh> _mesh;
};
BOOST_DESCRIBE_STRUCT(Model, (), (_recipe, _tints))
