#include "progression/zones/ZoneFireworks.h"

#include <algorithm>
#include <array>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "view/camera/MCamera.h"

static const ContentKind<ZoneFireworks> zoneFireworksKind;

// To the left and right in turn, in units of the camera: those next to the zone that don't hide it.
static std::vector<Vec2> PlacesRound(const Mesh::Box& zone, Vec2 picture, float reach) {
    static constexpr std::size_t Count = 4;
    // In halves of the picture's width and height: clear of the counters, and not low over the park.
    static constexpr std::array Spots{Vec2(-0.66f, 0.58f), Vec2(0.38f, 0.63f),  Vec2(-0.67f, 0.25f),
                                      Vec2(0.7f, 0.25f),   Vec2(-0.14f, 0.64f), Vec2(0.05f, 0.36f)};
    const auto badness = [&](Vec2 place) {
        static constexpr float Hides = 10;
        const float away = glm::length((place - Vec2(zone.Centre())) / (Vec2(zone.Half()) + reach));
        return away < 1 ? Hides - away : away;
    };
    std::vector<Vec2> places;
    for (const Vec2 spot : Spots) places.push_back(spot * picture);
    while (places.size() > Count) places.erase(std::ranges::max_element(places, {}, badness));
    return places;
}

// Above the zone or below it, where there is more room between the counters and the buttons.
static Vec2 PlaceOfLast(const Mesh::Box& zone, Vec2 picture, float reach) {
    const float top = 0.75f * picture.y, foot = -0.6f * picture.y, side = std::max(picture.x - reach, 0.f);
    const bool isAbove = top - zone.high.y > zone.low.y - foot;
    return {std::clamp(zone.Centre().x, -side, side),
            isAbove ? std::min(zone.high.y + reach, top - reach) : std::max(zone.low.y - reach, foot + reach)};
}

void ZoneFireworks::Launch(const Mesh::Box& zone, Vec3 size) const {
    static constexpr double First = 0.22, Later = 0.12, Last = 0.9; // seconds
    static constexpr std::size_t Count = 6;                         // before the last one
    static constexpr float Reach = 3.6f;                            // of each, in sizes of effects
    static constexpr float Larger = 2;                              // is the last one
    const float high = _needs->mCamera.CameraSize(), wide = high * _needs->mCamera.WorldCamera().Aspect();
    const Vec2 picture(wide, high);
    const std::vector<Vec2> places = PlacesRound(zone, picture, Reach * size.x);
    for (std::size_t i = 0; i < Count; ++i) {
        const std::size_t color = i + i / places.size(); // another one where one has burst before
        LaunchOne(_firework, First + Later * static_cast<double>(i), places[i % places.size()], size,
                  _colors[color % _colors.size()]);
    }
    LaunchOne(_last, Last, PlaceOfLast(zone, picture, Larger * Reach * size.x), Larger * size, _colors.front());
}

// It lies in the picture's plane, with its front to the player.
void ZoneFireworks::LaunchOne(const TemplateOf<PooledParticleSystem>& kind, double after, Vec2 inPicture, Vec3 size,
                              Color color) const {
    static constexpr float Near = 10; // units before the camera
    const Quat toPlayer = glm::angleAxis(glm::radians(-90.f), Vec3(1, 0, 0));
    const Object& eye = _needs->mCamera.MainCamera().Owner();
    const PoolPose pose{.position = eye.Position() + eye.Rotation() * Vec3(inPicture, Near),
                        .localScale = size,
                        .rotation = eye.Rotation() * toPlayer};
    _needs->tweens.Wait(after)
        .Then([this, &kind, pose, color] {
            _needs->mPool.Get(kind, pose).Owner().Find<ParticleSystem>()->_colors = {color};
        })
        .On(Owner());
}
