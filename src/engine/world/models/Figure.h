#pragma once
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/world/models/Model.h"

// A character: rigid parts that move against each other.
class Figure : public Component {
public:
    using ListedAs = Figure;

    struct Part {
        std::shared_ptr<const Mesh> mesh;
        Mat4 place; // from the part to the figure's object
        Tints tints;
    };
    std::vector<Part> parts;
    Finish finish;
};
