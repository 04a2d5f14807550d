#include "progression/zones/ZoneBorder.h"

#include <algorithm>
#include <ranges>
#include <span>
#include <utility>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/world/models/Model.h"
#include "park/buildings/LightWave.h"
#include "view/camera/MCamera.h"

static const ContentKind<ZoneBorder> zoneBorderKind;

using Places = std::vector<Vec2>; // x and z

// Where the zone's models touch the ground, from left to right.
static Places PlacesOnGround(const Object& zone) {
    static constexpr float High = 0.15f; // units
    Places places;
    for (const Model* model : zone.FindAllBelow<Model>()) {
        if (!model->Shown()) continue;
        const Mat4 world = model->ShownPlace();
        for (const Vertex& vertex : model->Shown()->vertices)
            if (const Vec3 place(world * Vec4(vertex.position, 1)); place.y < High)
                places.emplace_back(place.x, place.z);
    }
    std::ranges::sort(places, {}, [](Vec2 place) { return std::pair(place.x, place.y); });
    return places;
}

// The shortest line round all of them (convex hull), closed.
static Places LineRound(std::span<const Vec2> places) {
    Places line;
    const auto follow = [&line](const auto& side) {
        const std::size_t first = line.size();
        for (const Vec2 next : side) {
            const auto isWithin = [&] {
                const Vec2 last = line.back() - line[line.size() - 2], on = next - line.back();
                return last.x * on.y <= last.y * on.x;
            };
            while (line.size() >= first + 2 && isWithin()) line.pop_back();
            line.push_back(next);
        }
    };
    follow(places);
    follow(std::views::reverse(places));
    return line;
}

void ZoneBorder::Raise(const Object& zone, const LightWave& wave, Vec3 size) const {
    static constexpr float Gap = 8; // units, as between the park's left and right side
    const Places places = PlacesOnGround(zone);
    const auto isApart = [](Vec2 left, Vec2 right) { return right.x - left.x > Gap; };
    for (auto from = places.begin(); from != places.end();) {
        const auto last = std::adjacent_find(from, places.end(), isApart);
        const auto next = last == places.end() ? last : last + 1;
        RaiseAlong(LineRound({from, next}), wave, size);
        from = next;
    }
}

void ZoneBorder::RaiseAlong(const std::vector<Vec2>& line, const LightWave& wave, Vec3 size) const {
    static constexpr float Apart = 8; // units
    static constexpr float Wide = 2;  // in sizes of effects
    static constexpr float Aside = 6; // units: what lies farther outside stays there
    std::size_t count = 0;
    float next = 0; // units along the line
    for (std::size_t i = 1; i < line.size(); ++i) {
        const float length = glm::distance(line[i - 1], line[i]);
        for (; next < length; next += Apart) {
            const Vec2 spot = glm::mix(line[i - 1], line[i], next / length);
            const Vec3 place(spot.x, 0, spot.y), seen = _needs->mCamera.MovedInside(place, Wide * size.x);
            PopUp({.position = glm::distance(place, seen) < Aside ? seen : place, .localScale = size},
                  _colors[count++ % _colors.size()], wave.SecondsTo(place));
        }
        next -= length;
    }
}

void ZoneBorder::PopUp(const PoolPose& pose, Color color, double after) const {
    static constexpr double Rises = 0.4, Stays = 2.6, Leaves = 0.25; // seconds
    PooledBehaviour& flag = _needs->mPool.Get(_flag, pose);
    for (Model* model : flag.Owner().FindAllBelow<Model>()) model->_tints[0] = color;
    flag.Owner().SetLocalScale(Vec3(0));
    Tweens& tweens = _needs->tweens;
    tweens.InOrder()
        .Append(tweens.Scale(flag.Owner(), *pose.localScale, Rises).With({Ease::OutBack, 3}))
        .Pause(Stays)
        .Append(tweens.Scale(flag.Owner(), Vec3(0), Leaves).With(Ease::InBack))
        .After(after)
        .On(flag.Owner())
        .Then([&flag] { flag.ReturnToPool(); });
}
