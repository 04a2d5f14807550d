/*
 * Coarsens a ball of two colours and checks what is left: fewer than a third of the triangles, a
 * surface close to the old one, faces that look outwards and colours that still meet at the
 * middle.
 */
#include "render/CoarseMesh.h"

#include <gtest/gtest.h>

#include "core/Process.h"
#include "engine/world/models/MeshMaker.h"

namespace {

constexpr float Error = 0.15f;

// A ball of two colours with a lot of triangles.
struct CoarseMeshTest : testing::Test {
    Process process{"."};
    Mesh ball;
    const MeshMaker::Swatch red{Color(1, 0, 0, 1)}, blue{Color(0, 0, 1, 1)};

    CoarseMeshTest() {
        // Sixteen rings from the bottom up, 8 blue and 8 red, put the border of the colours at
        // height 0.
        MeshMaker(ball, process.recipes)
            .Ball(16, 24,
                  {{blue},
                   {blue},
                   {blue},
                   {blue},
                   {blue},
                   {blue},
                   {blue},
                   {blue},
                   {red},
                   {red},
                   {red},
                   {red},
                   {red},
                   {red},
                   {red},
                   {red}});
    }
};

TEST_F(CoarseMeshTest, FewTrianglesKeepItsShapeAndTheBorderOfItsColours) {
    const Mesh coarse = Coarsened(ball, Error);

    EXPECT_LT(coarse.solid.size(), ball.solid.size() / 3);
    for (std::size_t i = 0; i < coarse.solid.size(); i += 3) {
        const Vertex &a = coarse.vertices[coarse.solid[i]], &b = coarse.vertices[coarse.solid[i + 1]];
        const Vertex& c = coarse.vertices[coarse.solid[i + 2]];
        const Vec3 middle = (a.position + b.position + c.position) / 3.f;
        // A flat face cuts into the ball of radius 1. Its middle may lie less than Error deep, so
        // it has to be farther out than 0.85.
        EXPECT_GT(glm::length(middle), 1 - Error);
        EXPECT_GT(glm::dot(glm::cross(b.position - a.position, c.position - a.position), middle), 0) << "inside out";
        EXPECT_EQ(a.color, middle.y > 0 ? Bytes4(255, 0, 0, 255) : Bytes4(0, 0, 255, 255)) << middle.y;
    }
}

} // namespace
