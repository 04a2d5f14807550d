#include "economy/boost/BoostFeast.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "core/pool/PooledParticleSystem.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Vectors.h"
#include "engine/world/Screen.h"
#include "engine/world/models/Figure.h"
#include "engine/world/models/Model.h"
#include "engine/world/models/ModelBounds.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/LightWave.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "view/camera/MCamera.h"

static const ServiceKind<BoostFeast> boostFeastKind;

void BoostFeast::Construct(Templates& templates) {
    _ring.it = &templates.Get("effects/BoostWave");
    _rain.it = &templates.Get("effects/CoinRain");
}

void BoostFeast::Begin(Vec2 from) const {
    RunWave(OnGround(from));
    LetCoinsRain();
}

Vec3 BoostFeast::OnGround(Vec2 onScreen) const {
    const Ray sight = _needs->mCamera.WorldCamera().ScreenToRay(onScreen);
    return sight.from - sight.direction * (sight.from.y / sight.direction.y);
}

// From there to the picture's farthest corner.
void BoostFeast::RunWave(Vec3 from) const {
    static constexpr float Crosses = 1.3f; // seconds, as its ring on the ground
    static constexpr float Glows = 0.3f;   // of the way lies in its light at once
    static constexpr float Tall = 5;       // units: such a building doesn't leap
    const Vec2 size = _needs->screen.Size.Get();
    float far = 0;
    for (const Vec2 corner : {Vec2(0), Vec2(0, 1), Vec2(1, 0), Vec2(1)})
        far = std::max(far, FlatDistance(OnGround(size * corner), from));

    std::vector<Model*> low, tall;
    Level& park = _needs->mGame.LevelNow();
    for (const auto& [type, info] : park.Buildings) {
        const Object& building = info->BuildingComponent->Owner();
        std::vector<Model*>& models = BoundsOf(building).high.y > Tall ? tall : low;
        for (Model* model : building.FindAllBelow<Model>()) models.push_back(model);
    }
    LightWave wave{
        .from = from, .far = far, .speed = far / Crosses, .width = 1.8f, .reach = Glows * far, .covers = 0.6f};
    wave.Run(_needs->tweens, park.Owner(), low, park.In().All<Figure>());
    wave.hops = false;
    wave.Run(_needs->tweens, park.Owner(), tall);
    _needs->mPool.Get(_ring, {.position = from + Vec3(0, 0.6f, 0), .localScale = Vec3(far)});
}

// As large as the picture, and before all that stands in the park.
void BoostFeast::LetCoinsRain() const {
    static constexpr float Before = 10; // units before the camera
    const Camera& camera = _needs->mCamera.WorldCamera();
    const Object& eye = camera.Owner();
    const float high = camera._orthographicSize;
    _needs->mPool.Get(_rain, {.position = eye.Position() + Before * ForwardOf(eye.Rotation()),
                              .localScale = Vec3(high * camera.Aspect(), high, 1),
                              .rotation = eye.Rotation()});
}
