#include "render/CoarseMesh.h"

#include <algorithm>
#include <array>
#include <map>
#include <tuple>

#include "engine/scene/Vectors.h"

namespace {

// A place slides along an edge into the next one as long as that is near all planes that met in either of them.
class Coarsening {
public:
    Coarsening(const Mesh& mesh, float error) : _mesh(mesh), _most(error * error) {
        FindPlaces();
        FindPlanes();
    }
    Mesh Run() {
        while (SlideAll()) {
        }
        _mesh.solid.clear();
        for (const Triangle& triangle : _triangles)
            _mesh.solid.insert(_mesh.solid.end(), triangle.begin(), triangle.end());
        return std::move(_mesh);
    }

private:
    using Triangle = std::array<std::uint32_t, 3>; // vertices
    struct Place {
        Vec3 at;
        std::vector<std::uint32_t> vertices{}; // one for each normal and colour
        Mat4 planes{0};                        // of a place x, dot(x, planes * x) is how far it is from them, squared
        std::vector<std::size_t> triangles{};  // that meet here
    };
    struct Slide {
        float cost;
        std::uint32_t from, to; // places
    };

    void FindPlaces() {
        std::map<std::tuple<float, float, float>, std::uint32_t> known;
        for (const Vertex& vertex : _mesh.vertices) {
            const Vec3 at = glm::round(vertex.position * 1e4f);
            const auto next = static_cast<std::uint32_t>(_places.size());
            const auto [place, isNew] = known.try_emplace({at.x, at.y, at.z}, next);
            if (isNew) _places.push_back({.at = vertex.position});
            _places[place->second].vertices.push_back(static_cast<std::uint32_t>(_placeOf.size()));
            _placeOf.push_back(place->second);
        }
        for (std::size_t i = 0; i + 2 < _mesh.solid.size(); i += 3)
            _triangles.push_back({_mesh.solid[i], _mesh.solid[i + 1], _mesh.solid[i + 2]});
    }

    void FindPlanes() {
        std::map<std::pair<std::uint32_t, std::uint32_t>, const Vertex*> edges;
        for (const Triangle& triangle : _triangles)
            for (std::size_t i = 0; i < 3; ++i)
                edges[{_placeOf[triangle[i]], _placeOf[triangle[(i + 1) % 3]]}] = &_mesh.vertices[triangle[i]];
        for (const Triangle& triangle : _triangles) {
            const Vec3 normal = SetLength(Across(triangle), 1);
            for (std::size_t i = 0; i < 3; ++i) {
                const std::uint32_t here = _placeOf[triangle[i]], next = _placeOf[triangle[(i + 1) % 3]];
                AddPlane(here, normal);
                const auto beyond = edges.find({next, here});
                if (beyond != edges.end() && IsAlike(*beyond->second, _mesh.vertices[triangle[i]])) continue;
                const Vec3 border = SetLength(glm::cross(_places[next].at - _places[here].at, normal), 1);
                AddPlane(here, border);
                AddPlane(next, border);
            }
        }
    }
    void AddPlane(std::uint32_t place, Vec3 normal) {
        const Vec4 plane(normal, -glm::dot(normal, _places[place].at));
        _places[place].planes += glm::outerProduct(plane, plane);
    }
    static bool IsAlike(const Vertex& a, const Vertex& b) { return a.color == b.color && a.tint == b.tint; }

    Vec3 Across(const Triangle& triangle) const { // as long as twice its area
        const Vec3 a = At(triangle[0]);
        return glm::cross(At(triangle[1]) - a, At(triangle[2]) - a);
    }
    Vec3 At(std::uint32_t vertex) const { return _places[_placeOf[vertex]].at; }

    bool SlideAll() { // the cheapest first, none beside another
        for (Place& place : _places) place.triangles.clear();
        std::vector<Slide> slides;
        for (std::size_t i = 0; i < _triangles.size(); ++i)
            for (std::size_t k = 0; k < 3; ++k) {
                const std::uint32_t here = _placeOf[_triangles[i][k]], next = _placeOf[_triangles[i][(k + 1) % 3]];
                _places[here].triangles.push_back(i);
                Consider({0, here, next}, slides);
                Consider({0, next, here}, slides);
            }
        std::ranges::sort(slides, {}, [](const Slide& slide) { return std::tie(slide.cost, slide.from, slide.to); });
        std::vector<bool> isTouched(_places.size());
        bool any = false;
        for (const Slide& slide : slides) {
            if (isTouched[slide.from] || isTouched[slide.to] || TurnsAny(slide)) continue;
            for (const std::size_t i : _places[slide.from].triangles)
                for (const std::uint32_t vertex : _triangles[i]) isTouched[_placeOf[vertex]] = true;
            Do(slide);
            any = true;
        }
        std::erase_if(_triangles, [this](const Triangle& triangle) {
            const std::uint32_t a = _placeOf[triangle[0]], b = _placeOf[triangle[1]], c = _placeOf[triangle[2]];
            return a == b || b == c || c == a;
        });
        return any;
    }
    void Consider(Slide slide, std::vector<Slide>& slides) const {
        const Vec4 at(_places[slide.to].at, 1);
        slide.cost = glm::dot(at, (_places[slide.from].planes + _places[slide.to].planes) * at);
        if (slide.cost < _most) slides.push_back(slide);
    }
    bool TurnsAny(const Slide& slide) const { // inside out, or onto its edge
        for (const std::size_t i : _places[slide.from].triangles) {
            std::array<Vec3, 3> after;
            bool stays = true;
            for (std::size_t k = 0; k < 3; ++k) {
                const std::uint32_t place = _placeOf[_triangles[i][k]];
                stays = stays && place != slide.to;
                after[k] = _places[place == slide.from ? slide.to : place].at;
            }
            const Vec3 before = Across(_triangles[i]), now = glm::cross(after[1] - after[0], after[2] - after[0]);
            if (stays && glm::dot(before, now) < 0.3f * glm::length(before) * glm::length(now)) return true;
        }
        return false;
    }
    void Do(const Slide& slide) {
        for (const std::size_t i : _places[slide.from].triangles)
            for (std::uint32_t& vertex : _triangles[i])
                if (_placeOf[vertex] == slide.from) vertex = LikeAt(vertex, slide.to);
        _places[slide.to].planes += _places[slide.from].planes;
    }
    std::uint32_t LikeAt(std::uint32_t vertex, std::uint32_t place) { // in the same colour, with the nearest normal
        const Vertex like = _mesh.vertices[vertex];
        std::uint32_t best = 0;
        float nearest = -2;
        for (const std::uint32_t other : _places[place].vertices) {
            const float along = glm::dot(_mesh.vertices[other].normal, like.normal);
            if (along <= nearest || !IsAlike(_mesh.vertices[other], like)) continue;
            nearest = along;
            best = other;
        }
        if (nearest > -2) return best;
        best = static_cast<std::uint32_t>(_mesh.vertices.size());
        _mesh.vertices.push_back({_places[place].at, like.normal, like.color, like.tint});
        _places[place].vertices.push_back(best);
        _placeOf.push_back(place);
        return best;
    }

    Mesh _mesh;
    const float _most; // squared
    std::vector<Place> _places;
    std::vector<std::uint32_t> _placeOf; // each vertex
    std::vector<Triangle> _triangles;
};

} // namespace

Mesh Coarsened(const Mesh& mesh, float error) { return Coarsening(mesh, error).Run(); }
