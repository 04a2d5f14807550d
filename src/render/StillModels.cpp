#include "render/StillModels.h"

#include <algorithm>

#include "engine/scene/Object.h"

static constexpr float CellSize = 12; // units
static constexpr int Rest = 30;       // pictures without a change

// As in the shader of moving things.
static Vec3 MutedColor(Vec3 color, float muted) {
    const Vec3 light = glm::mix(Vec3(1.12f, 1, 0.74f), Vec3(0.84f, 0.9f, 0.95f), glm::smoothstep(0.26f, 0.34f, muted));
    const Vec3 haze = glm::min(light * (0.74f + 0.30f * glm::dot(color, Vec3(0.3f, 0.5f, 0.2f))), 1.f);
    return glm::mix(color, haze, glm::smoothstep(0.f, 0.8f, muted));
}

// Half the size of the upright box that holds a turned one.
static Vec3 HalfOf(const Mesh::Box& box, const Mat4& place) {
    const Vec3 half = box.Half();
    return glm::abs(Vec3(place[0])) * half.x + glm::abs(Vec3(place[1])) * half.y + glm::abs(Vec3(place[2])) * half.z;
}

bool IsWithin(const Mat4& projection, const Mesh::Box& box) {
    const Vec4 centre = projection * Vec4(box.Centre(), 1);
    const Vec3 half = box.Half();
    for (const float side : {-1.f, 1.f}) { // left and right, below and above, before and behind
        Vec3 room = centre.w - Vec3(centre) * side;
        for (int axis = 0; axis < 3; ++axis)
            room += glm::abs(projection[axis].w - Vec3(projection[axis]) * side) * half[axis];
        if (glm::any(glm::lessThan(room, Vec3(0)))) return false;
    }
    return true;
}

// As it looks in the world.
static void Paint(std::span<Vertex> vertices, const Tints& tints, float muted) {
    for (Vertex& vertex : vertices) {
        Vec3 color = Vec3(vertex.color) / 255.f;
        if (vertex.tint) color *= Vec3(tints[vertex.tint - 1u]);
        vertex.color = Bytes4(glm::round(MutedColor(color, muted) * 255.f), vertex.color.a);
        vertex.tint = 0;
    }
}

// Into pieces as large as a cell, from near to far.
static std::vector<Mesh> Cut(const Mesh& mesh) {
    struct Piece {
        Mesh mesh;
        std::unordered_map<std::uint32_t, std::uint32_t> corners; // where those of the whole have gone
    };
    std::map<std::pair<int, int>, Piece> pieces;
    for (const auto part : {&Mesh::solid, &Mesh::glass})
        for (std::size_t i = 0; i + 2 < (mesh.*part).size(); i += 3) {
            const std::uint32_t* corners = &(mesh.*part)[i];
            const Vec3 place = mesh.vertices[corners[0]].position / CellSize;
            Piece& piece = pieces[{static_cast<int>(std::floor(place.z)), static_cast<int>(std::floor(place.x))}];
            for (int k = 0; k < 3; ++k) {
                const auto next = static_cast<std::uint32_t>(piece.mesh.vertices.size());
                const auto [corner, isNew] = piece.corners.try_emplace(corners[k], next);
                if (isNew) piece.mesh.vertices.push_back(mesh.vertices[corners[k]]);
                (piece.mesh.*part).push_back(corner->second);
            }
        }
    std::vector<Mesh> all;
    for (auto& [place, piece] : pieces) all.push_back(std::move(piece.mesh));
    return all;
}

// On average; what takes more of the picture counts more.
static float SeenHeight(const Mesh& mesh, Vec3 toPlayer) {
    float area = 0, sum = 0;
    for (std::size_t i = 0; i + 2 < mesh.solid.size(); i += 3) {
        const auto corner = [&](std::size_t k) { return mesh.vertices[mesh.solid[i + k]].position; };
        const Vec3 a = corner(0), b = corner(1), c = corner(2);
        const float seen = std::max(glm::dot(glm::cross(b - a, c - a), toPlayer), 0.f);
        area += seen;
        sum += seen * (a.y + b.y + c.y) / 3;
    }
    return area > 0 ? sum / area : 0;
}

bool StillModels::Update(const std::vector<Model*>& models, Vec3 toPlayer, std::vector<const Model*>& moving) {
    const bool isFirst = _known.empty(); // a scene that opens rests from the start
    _toPlayer = toPlayer;
    ++_picture;
    for (const Model* model : models) {
        if (!model->Shown()) continue;
        Known& known = _known[model];
        known.seenIn = _picture;
        const bool isPlain = model->finish.IsPlain();
        const Shown now{model->Shown(), model->ShownPlace(), model->_tints, model->finish.muted};
        if (isPlain && known.shown == now) {
            ++known.restingFor;
        } else {
            Leave(known);
            known.shown = now;
            known.restingFor = isFirst && isPlain ? Rest : 0;
        }
        if (!known.cell && known.restingFor >= Rest) Join(known);
        if (!known.cell) moving.push_back(model);
    }
    for (auto known = _known.begin(); known != _known.end();) {
        if (known->second.seenIn == _picture) {
            ++known;
        } else {
            Leave(known->second);
            known = _known.erase(known);
        }
    }
    if (_changedCells.empty()) return false;
    std::sort(_changedCells.begin(), _changedCells.end());
    _changedCells.erase(std::unique(_changedCells.begin(), _changedCells.end()), _changedCells.end());
    for (const Cell& cell : _changedCells) Rebuild(cell);
    _changedCells.clear();
    Order();
    return true;
}

void StillModels::Join(Known& known) {
    const Mesh::Box box = known.shown.mesh->Bounds();
    const Vec3 size = HalfOf(box, known.shown.place) * 2.f;
    const Vec3 cell = known.shown.place * Vec4(box.Centre(), 1) / CellSize;
    if (std::max(size.x, size.z) > CellSize)
        known.cell = Cell{1, ++_large, 0};
    else
        known.cell = Cell{0, static_cast<int>(std::floor(cell.z)), static_cast<int>(std::floor(cell.x))};
    _changedCells.push_back(*known.cell);
}

void StillModels::Leave(Known& known) {
    if (known.cell) _changedCells.push_back(*known.cell);
    known.cell.reset();
}

void StillModels::Rebuild(const Cell& cell) {
    Mesh merged;
    for (const auto& [model, known] : _known)
        if (known.cell == cell)
            Paint(merged.Add(*known.shown.mesh, known.shown.place), known.shown.tints, known.shown.muted);
    _cells.erase(cell);
    if (merged.vertices.empty()) return;
    const bool isLarge = cell[0] > 0;
    for (const Mesh& part : isLarge ? Cut(merged) : std::vector{std::move(merged)})
        _cells.emplace(cell, Merged{GpuMesh(part, _toPlayer), _toPlayer, SeenHeight(part, _toPlayer)});
}

// Small things first, then large ones from the treetops down to the ground: what is hidden by then costs little.
void StillModels::Order() {
    _order.clear();
    for (const auto& [cell, merged] : _cells) _order.push_back(&merged);
    const auto small = std::distance(_cells.begin(), _cells.lower_bound(Cell{1}));
    std::ranges::sort(_order.begin() + small, _order.end(), std::greater{}, &Merged::height);
}

void StillModels::Draw(GpuMesh::Part part, const Mat4& projection) const {
    for (const Merged* merged : _order)
        if (merged->mesh.Has(part) && IsWithin(projection, merged->mesh.Bounds())) merged->mesh.Draw(part);
}

void StillModels::DrawFacing(const Mat4& projection) const {
    for (const Merged* merged : _order)
        if (IsWithin(projection, merged->mesh.Bounds()))
            merged->mesh.Draw(merged->toPlayer == _toPlayer ? GpuMesh::Part::Facing : GpuMesh::Part::Solid);
}
