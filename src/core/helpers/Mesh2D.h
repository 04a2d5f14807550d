#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Math.h"

// An outline that a slide is drawn out of along its path.
struct Mesh2D {
    struct Vertex {
        Vec2 Point{0};
        Vec2 Normal{0, 1};
        float U = 0; // across the outline; the other coordinate of textures runs along the path
    };
    std::vector<Vertex> Vertices;
    std::vector<int> LineIndices; // of vertices: the lines between them

    int VertexCount() const { return static_cast<int>(Vertices.size()); }
};
BOOST_DESCRIBE_STRUCT(Mesh2D::Vertex, (), (Point, Normal, U))
BOOST_DESCRIBE_STRUCT(Mesh2D, (), (Vertices, LineIndices))
