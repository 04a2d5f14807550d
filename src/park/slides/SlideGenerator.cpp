/*
 * Builds the mesh of a slide by drawing a flat slice along a path, and lays a strip of water over
 * it. GenerateSlide samples the path once, and slide and water both use these rows, which keeps
 * them aligned. The finished mesh goes to the Model on the same object, and the end pieces are
 * placed last.
 */
#include "park/slides/SlideGenerator.h"

#include <spdlog/spdlog.h>

#include "engine/content/ContentKind.h"
#include "engine/motion/ApplyPose.h"
#include "engine/world/models/MeshMaker.h"
#include "engine/world/models/Model.h"

static const PictureKind<SlideGenerator> slideGeneratorKind;

void SlideGenerator::GenerateSlide() {
    const auto mesh = std::make_shared<Mesh>();
    MeshMaker maker(*mesh, _needs->recipes);
    const std::vector<PathPose> rows = Rows();
    GenerateMesh(maker, rows);

    std::vector<Vec3> surface;
    // The rows are in world space but the mesh is in that of its owner, so the height of the water
    // is added after the conversion.
    for (const PathPose& row : rows) surface.push_back(Owner().ToLocal(row.point) + Vec3(0, _water.y, 0));
    const Color blue(Vec3(maker.FirstColor({{{"water"}}, {}}).color), 0);
    maker.Stream(surface, _water.x, blue, ModifyAlpha());
    Owner().Find<Model>()->Show(mesh);
    AttachEnds();
}

std::vector<PathPose> SlideGenerator::Rows() const {
    std::vector<PathPose> rows;
    for (int row = 0; row < _segmentCount; ++row) {
        // Dividing by one less than the count puts rows on both ends: 10 rows stand at 0, 1/9 and
        // so on up to 1.
        const float part = static_cast<float>(row) / static_cast<float>(_segmentCount - 1);
        rows.push_back(_useLength ? _path->AtPart(part) : _path->AtTime(part));
    }
    return rows;
}

void SlideGenerator::GenerateMesh(MeshMaker& maker, const std::vector<PathPose>& rows) const {
    // Without a slice only the slide itself is left out; GenerateSlide still goes on to the water
    // and the end pieces.
    if (_meshSlice.VertexCount() == 0) return spdlog::error("Mesh slice is not set!");
    const MeshMaker::Swatches colors = maker.Colors(_color);
    const std::vector<int>& lines = _meshSlice.LineIndices;
    const std::size_t step = _assumeSoft ? 1 : 2;
    // Normals are directions, so they need only the owner's rotation undone, where points go
    // through ToLocal.
    const Quat toSlide = glm::inverse(Owner().Rotation());
    for (std::size_t row = 0; row + 1 < rows.size(); ++row)
        for (std::size_t i = 0; i + 1 < lines.size(); i += step) {
            const auto corner = [&](const PathPose& pose, int vertex) {
                const auto& [point, normal] = _meshSlice.Vertices.at(static_cast<std::size_t>(vertex));
                const Quat turned = pose.Rotation();
                return maker.Corner(Owner().ToLocal(pose.point + turned * Vec3(point, 0)),
                                    toSlide * turned * Vec3(normal, 0), MeshMaker::At(colors, row, i / step));
            };
            // The corners go round the quad: to the next row at one end of the line, and back at
            // the other.
            const std::uint32_t a = corner(rows[row], lines[i]), b = corner(rows[row + 1], lines[i]);
            const std::uint32_t c = corner(rows[row + 1], lines[i + 1]), d = corner(rows[row], lines[i + 1]);
            maker.Quad(a, b, c, d);
        }
}

// How much of the water is there in each row.
std::vector<float> SlideGenerator::ModifyAlpha() const {
    std::vector<float> alphas(static_cast<std::size_t>(_segmentCount), 1.f);
    // With 3 rows these get 0, 0.5 and 1.
    for (int i = 0; i < _forwardLoops; ++i)
        alphas[static_cast<std::size_t>(i)] = static_cast<float>(i) / static_cast<float>(_forwardLoops - 1);
    // Counts from the last row inwards: with 10 rows and 3 loops, row 9 gets 0, row 8 gets 0.5 and
    // row 7 gets 1. Where both fades meet, this one wins.
    for (int i = 0; i < _backwardLoops; ++i)
        alphas[static_cast<std::size_t>(_segmentCount - 1 - i)] =
            static_cast<float>(i) / static_cast<float>(_backwardLoops - 1);
    return alphas;
}

void SlideGenerator::AttachEnds() const {
    const auto attach = [this](const Ref<Object>& piece, float at, float turnedAsAt, Vec3 position, Vec3 angles) {
        if (!piece) return;
        // The back piece stands at 1 but takes its direction from 0.99, just before the end. The
        // angles turn with the path, while the position offset is added in world space.
        const Quat along = _path->AtPart(turnedAsAt, PathEnd::Loop).Rotation();
        ApplyPose(*piece, _path->AtPart(at).point + position, along * Turned(angles));
    };
    attach(_frontSide, 0, 0, _frontPositionOffset, _frontAngleOffset);
    attach(_backSide, 1, 0.99f, _backPositionOffset, _backAngleOffset);
}
