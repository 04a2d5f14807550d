/*
 * Plays the light show of a boost, spreading from a point on the screen. GatherLight lays an
 * evening over the ground and shrinks it towards the point; Begin lets it spread again and sends
 * out the ring, the leaping buildings and the coins. One LightWave describes the spreading, so the
 * parts keep time with each other. Between the two calls only _evening is kept, and Begin works
 * without it.
 */
#include "economy/boost/BoostFeast.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "core/pool/PooledParticleSystem.h"
#include "engine/content/Services.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Vectors.h"
#include "engine/world/Screen.h"
#include "engine/world/models/Figure.h"
#include "engine/world/models/Model.h"
#include "engine/world/models/ModelBounds.h"
#include "engine/world/particles/Dusk.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/LightWave.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "view/camera/MCamera.h"

static const ServiceKind<BoostFeast> boostFeastKind;

static constexpr float RingCrosses = 1;  // seconds, from the button to the picture's farthest corner
static constexpr float Gathered = 0.12f; // of that way: so far the light still reaches before it breaks out

// Only addresses are kept, so the templates must outlive this object.
void BoostFeast::Construct(Templates& templates) {
    _dusk.it = &templates.Get("effects/BoostEvening");
    _ring.it = &templates.Get("effects/BoostWave");
    _coins.it = &templates.Get("effects/BoostCoins");
}

// Follows the line of sight to height 0. From a height of 20 with direction.y at -0.5 the factor
// is -40, and subtracting it moves 40 forward along the ray. The view must slope, since
// direction.y is the divisor.
Vec3 BoostFeast::OnGround(Vec2 onScreen) const {
    const Ray sight = _needs->mCamera.WorldCamera().ScreenToRay(onScreen);
    return sight.from - sight.direction * (sight.from.y / sight.direction.y);
}

float BoostFeast::FarthestFrom(Vec3 place) const {
    const Vec2 size = _needs->screen.Size.Get();
    float far = 0;
    // The corners as shares of the screen's size. In a slanted view they lie at unequal distances
    // on the ground, so each is measured.
    for (const Vec2 corner : {Vec2(0), Vec2(0, 1), Vec2(1, 0), Vec2(1)})
        far = std::max(far, FlatDistance(OnGround(size * corner), place));
    return far;
}

void BoostFeast::GatherLight(Vec2 at, double seconds) {
    static constexpr float Day = 0.8f; // of the way to the farthest corner is still light: evening falls at once
    const Vec3 place = OnGround(at);
    _evening = _needs->mPool.Get(_dusk, {.position = place}).Owner();
    // The evening has to last through the gathering and the second in which Begin spreads it.
    _evening->Find<Dusk>()->_stays = static_cast<float>(seconds) + RingCrosses;
    const float far = FarthestFrom(place);
    // With far at 50 the evening shrinks from 40 to 6, the very size from which Begin sets out.
    _needs->tweens.Scale(*_evening, Vec3(Gathered * far), seconds).From(Vec3(Day * far)).With(Ease::OutCubic);
}

void BoostFeast::Begin(Vec2 from) {
    const Vec3 place = OnGround(from);
    const float far = FarthestFrom(place);
    const float start = Gathered * far;
    const LightWave wave{.from = place,
                         .far = far,
                         .speed = (far - start) / RingCrosses,
                         .start = start,
                         .width = 1.8f,
                         .reach = 0.3f * far,
                         .covers = 0.6f};
    // Linear, because the wave's speed is constant too; another easing would part the evening's
    // edge from the front.
    if (_evening) _needs->tweens.Scale(*_evening, Vec3(far), RingCrosses).From(Vec3(start)).With(Ease::Linear);
    // The ring is placed by BeforeAll rather than on the ground itself, so its look on the screen
    // differs from the wave's place in the world; ThrowCoins allows for that.
    _needs->mPool.Get(_ring, {.position = _needs->mCamera.BeforeAll(place), .localScale = Vec3(far)});
    RunWave(wave);
    ThrowCoins(wave);
}

void BoostFeast::RunWave(const LightWave& wave) const {
    static constexpr float Tall = 5; // units: such a building doesn't leap
    std::vector<Model*> low, tall;
    Level& park = _needs->mGame.LevelNow();
    for (const auto& [type, info] : park.Buildings) {
        const Object& building = info->BuildingComponent->Owner();
        // Sorted by the top of the whole building, so the models of one building stay together in
        // one list.
        std::vector<Model*>& models = BoundsOf(building).high.y > Tall ? tall : low;
        for (Model* model : building.FindAllBelow<Model>()) models.push_back(model);
    }
    // The low buildings and the figures go with the wave as it is; the tall ones get a copy
    // without hops, but with the same place and speed, so the light reaches them on time.
    wave.Run(_needs->tweens, park.Owner(), low, park.In().All<Figure>());
    LightWave passing = wave;
    passing.hops = false;
    passing.Run(_needs->tweens, park.Owner(), tall);
}

// Out of whatever earns, as the ring is seen to pass its top.
void BoostFeast::ThrowCoins(const LightWave& wave) const {
    static constexpr float Share = 0.03f; // of half the picture's height
    // Coins grow with the view but never fall below 1: a camera size of 50 gives 1.5, while 20
    // would give 0.6 and is raised to 1.
    const Vec3 size(std::max(Share * _needs->mCamera.CameraSize(), 1.f));
    for (const auto& [type, info] : _needs->mGame.LevelNow().Buildings) {
        if (!info->IsActive.Get()) continue;
        Object& building = info->BuildingComponent->Owner();
        const Vec3 top = OutletOf(building);
        // The ground point that the top hides on the screen. It lies farther back than the
        // building's foot, and timing by it makes the coins fly when the ring is seen at the top.
        const Vec3 behind = OnGround(_needs->mCamera.WorldCamera().WorldToScreen(top));
        _needs->tweens.Wait(wave.SecondsTo(behind))
            .Then([this, top, size] { _needs->mPool.Get(_coins, {.position = top, .localScale = size}); })
            .On(building);
    }
}
