#include "progression/zones/ZoneFireworks.h"

#include <algorithm>
#include <array>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "view/camera/MCamera.h"

static const ContentKind<ZoneFireworks> zoneFireworksKind;

void ZoneFireworks::Launch(Vec3 zone, Vec3 size) const {
    static constexpr double First = 0.2, Later = 0.2; // seconds
    static constexpr float Near = 10;                 // units before the camera
    // In halves of the picture's width and height.
    static constexpr std::array Places{Vec2(-0.42f, 0.27f), Vec2(0.42f, 0.36f), Vec2(-0.3f, 0.55f), Vec2(0.22f, 0.62f)};
    static constexpr float Aside = 0.1f, Lowest = -0.35f, Highest = -0.1f; // of the zone, as far as they follow it
    const Object& eye = _needs->mCamera.MainCamera().Owner();
    const float high = _needs->mCamera.CameraSize(), wide = high * _needs->mCamera.WorldCamera().Aspect();
    const Vec3 seen = glm::inverse(eye.Rotation()) * (zone - eye.Position());
    const Vec2 from(std::clamp(seen.x / wide, -Aside, Aside), std::clamp(seen.y / high, Lowest, Highest));
    for (std::size_t i = 0; i < Places.size(); ++i) {
        const Vec2 onScreen = (from + Places[i]) * Vec2(wide, high);
        const Vec3 place = eye.Position() + eye.Rotation() * Vec3(onScreen, Near);
        _needs->tweens.Wait(First + Later * static_cast<double>(i))
            .Then([this, place, size, color = _colors[i % _colors.size()]] { LaunchOne(place, size, color); })
            .On(Owner());
    }
}

// It lies in the picture's plane, with its front to the player.
void ZoneFireworks::LaunchOne(Vec3 place, Vec3 size, Color color) const {
    const Quat toPlayer = glm::angleAxis(glm::radians(-90.f), Vec3(1, 0, 0));
    const Quat rotation = _needs->mCamera.MainCamera().Owner().Rotation() * toPlayer;
    auto& firework = _needs->mPool.Get(_firework, {.position = place, .localScale = size, .rotation = rotation});
    firework.Owner().Find<ParticleSystem>()->_colors = {color};
}
