#pragma once
#include <DetourNavMesh.h>
#include <DetourNavMeshQuery.h>

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/scene/Math.h"

namespace navmesh_detail { // what the libraries for this make is freed by functions of their own
template <auto Free>
struct Freed {
    template <class T>
    void operator()(T* it) const {
        Free(it);
    }
};
template <class T, auto Free>
using Owned = std::unique_ptr<T, Freed<Free>>;
} // namespace navmesh_detail

// Pathfinding on a navmesh: where people can walk, and their routes. Made from outlines, in places of the world.
class NavMesh {
public:
    using Outline = std::vector<Vec3>;
    struct Block {
        Outline outline;
        float height;
    };
    static constexpr float PersonRadius = 0.35f; // units that people keep from edges and obstacles

    NavMesh(std::span<const Outline> walkable, std::span<const Block> blocks);

    // The corners of the way, the last of them the end. When the end can't be reached, the way goes as near as it can;
    // no corners: one of the two places is nowhere near the ground. Who keeps a distance goes round each bend so much
    // farther out, where there is room.
    void FindWay(Vec3 from, Vec3 to, std::vector<Vec3>& corners, float distance = 0) const;
    std::optional<Vec3> Nearest(Vec3 place) const; // within arm's reach

private:
    // What was worked out lately. Each key has one place, of which it drives who was there before: so this stays small
    // enough to be at hand.
    template <class Key, class Found>
    class Lately {
    public:
        template <class Find>
        const Found& Get(const Key& key, Find find) {
            std::pair<Key, std::optional<Found>>& place = _places[HashOf(key) >> (64 - Bits)];
            if (!place.second || place.first != key) place = {key, find()};
            return *place.second;
        }

    private:
        static constexpr int Bits = 12;
        std::vector<std::pair<Key, std::optional<Found>>> _places{std::size_t{1} << Bits};
    };

    struct Spot {
        dtPolyRef polygon = 0;
        Vec3 place{0};
    };
    struct Way {
        std::vector<Spot> corners; // none: one of its ends is nowhere near the ground
        bool beginsBeside = false; // its first corner is a way off the place where it begins
    };
    struct Ends {
        Vec3 from, to;
        bool operator==(const Ends&) const = default;
    };
    static std::uint64_t HashOf(Vec3 place, std::uint64_t before = 0);
    static std::uint64_t HashOf(const Ends& ends) { return HashOf(ends.to, HashOf(ends.from)); }
    Spot Find(Vec3 place) const;
    Spot FindAnew(Vec3 place) const;
    const Way& StraightWay(const Ends& ends) const;
    Way FindStraightWay(const Ends& ends) const;
    const std::vector<dtPolyRef>& Corridor(const Spot& from, const Spot& to) const;
    void KeepDistance(std::span<Spot> way, float distance) const;
    dtPolyRef StraightOn(const Spot& from, Vec3 to) const; // where that ends; nothing when something is in the way

    navmesh_detail::Owned<dtNavMesh, dtFreeNavMesh> _mesh;
    navmesh_detail::Owned<dtNavMeshQuery, dtFreeNavMeshQuery> _query;
    dtQueryFilter _filter;
    bool _isFlat = true;
    mutable Lately<Ends, Way> _ways; // people walk the same few
    mutable Lately<Vec3, Spot> _spots;
    mutable std::unordered_map<std::uint64_t, std::vector<dtPolyRef>> _corridors;
};
