#include "progression/zones/ZoneFireworks.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "view/camera/MCamera.h"

static const ContentKind<ZoneFireworks> zoneFireworksKind;

void ZoneFireworks::LeadTo(const Mesh::Box& ride, Vec3 size) const {
    static constexpr double First = 0.22, Later = 0.12, Last = 0.9; // seconds
    static constexpr int Count = 6;                                 // before the last one
    static constexpr float Reach = 3.6f;                            // of each, in sizes of effects
    static constexpr float Larger = 2;                              // is the last one
    static constexpr float Side = 0.66f, Top = 0.62f, Foot = -0.4f; // of half the picture: clear of what lies over it
    static constexpr float Rim = 0.8f, Way = 0.85f;                 // likewise
    const float high = _needs->mCamera.CameraSize(), wide = high * _needs->mCamera.WorldCamera().Aspect();
    const Vec2 goal = glm::clamp(Vec2(ride.Centre()), Vec2(-Side * wide, Foot * high), Vec2(Side * wide, Top * high));
    const bool isAbove = goal.y > (Top + Foot) / 2 * high; // so there is more room below it
    const float from = std::clamp(goal.y + (isAbove ? -Way : Way) * high, Foot * high, Top * high);
    for (int i = 0; i < Count; ++i) {
        const float way = static_cast<float>(i) / Count, side = i % 2 == 0 ? -1.f : 1.f;
        const float beside = std::clamp(goal.x + side * (ride.Half().x + Reach * size.x), -Rim * wide, Rim * wide);
        const Vec2 place(glm::mix(side * Side * wide, beside, way), glm::mix(from, goal.y, way));
        LaunchOne(_firework, First + Later * i, place, size, _colors[static_cast<std::size_t>(i) % _colors.size()]);
    }
    LaunchOne(_last, Last, goal, Larger * size, _colors.front());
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
