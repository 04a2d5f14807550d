#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Math.h"

// An outline in two dimensions: what one sees of a slide that is cut across.
struct Mesh2D {
    struct Vertex {
        Vec2 Point{0};  // to the right and up, units
        Vec2 Normal{0}; // where the outline looks to there
    };
    std::vector<Vertex> Vertices;
    std::vector<int> LineIndices; // which vertices its lines join

    std::size_t VertexCount() const { return Vertices.size(); }
};
BOOST_DESCRIBE_STRUCT(Mesh2D::Vertex, (), (Point, Normal))
BOOST_DESCRIBE_STRUCT(Mesh2D, (), (Vertices, LineIndices))
