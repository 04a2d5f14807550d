#include "progression/zones/ZoneOpening.h"

#include <algorithm>
#include <cmath>

#include "core/pool/MPool.h"
#include "core/pool/PooledParticleSystem.h"
#include "engine/content/Services.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Vectors.h"
#include "engine/world/models/Model.h"
#include "engine/world/models/ModelBounds.h"
#include "engine/world/particles/Dusk.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/Landmark.h"
#include "park/buildings/LightWave.h"
#include "park/buildings/marks/BuildingUI.h"
#include "park/levels/LevelProgression.h"
#include "park/stations/BuildingInfo.h"
#include "progression/zones/FirstTurn.h"
#include "progression/zones/Paleness.h"
#include "progression/zones/ZoneBorder.h"
#include "progression/zones/ZoneFireworks.h"
#include "view/camera/MCamera.h"

static const ServiceKind<ZoneOpening> zoneOpeningKind;

void ZoneOpening::Construct(Templates& templates) {
    _dusk.it = &templates.Get("effects/ZoneEvening");
    _landing.it = &templates.Get("effects/ZoneOpened");
    _ring.it = &templates.Get("effects/ZoneWave");
    _glow.it = &templates.Get("effects/ZoneAwaits");
    _pop.it = &templates.Get("effects/LotOpened");
    _gold.it = &templates.Get("effects/LotSettled");
}

// What keeps a zone pale is the number on its sign.
static Paleness* NumberOf(const BuildingUnlockLevelData& zone) {
    const Ref<Object>& sign = zone.LevelProgressionBuildingInfos.front()->_lockedByProgressionView;
    return sign ? sign->Parent()->FindBelow<Paleness>() : nullptr;
}

void ZoneOpening::Cover(const BuildingUnlockLevelData& zone) const {
    if (const Paleness* number = NumberOf(zone)) // it stays when the rest of the sign goes
        number->Owner().SetParent(*zone.LevelProgressionBuildingInfos.front()->_lockedByProgressionView->Parent(),
                                  true);
    for (const auto& info : zone.LevelProgressionBuildingInfos)
        if (BuildingUI* price = info->BuildingInfo->BuildingComponent->UnlockUI) price->LockIcon(true);
}

// Seen from afar they grow, so that they stay large on the screen.
Vec3 ZoneOpening::EffectSize() const {
    static constexpr float Share = 0.04f; // of half the picture's height
    return Vec3(std::max(Share * _needs->mCamera.CameraSize(), 1.f));
}

// What flies up from there begins where it can be seen, and leans away from the picture's edge.
PoolPose ZoneOpening::InPicture(Vec3 place) const {
    static constexpr float Room = 3;     // to the edge, in sizes of effects
    static constexpr float Leans = 0.7f; // units aside for each upwards, at the edge
    static constexpr Vec3 Up(0, 1, 0);
    const Vec3 right = _needs->mCamera.MainCamera().Owner().Rotation() * Vec3(1, 0, 0);
    const float aside = (_needs->mCamera.WorldCamera().ViewProjection() * Vec4(place, 1)).x; // 1: at the right edge
    const Vec3 size = EffectSize();
    return {.position = _needs->mCamera.MovedInside(place, Room * size.x),
            .localScale = size,
            .rotation = Quat(Up, glm::normalize(Up - right * Leans * std::clamp(aside, -1.f, 1.f)))};
}

// Its number can't wait: it hops while the star flies that opens it, once the building that won it has had its moment.
void ZoneOpening::Announce(const BuildingUnlockLevelData& zone) const {
    static constexpr double After = 0.6; // seconds
    static constexpr int Hops = 4;
    const Paleness* number = NumberOf(zone);
    if (!number) return;
    Object& sign = number->Owner();
    const float ground = sign.LocalPosition().y;
    const Vec3 size = sign.LocalScale();
    Tweens& tweens = _needs->tweens;
    tweens.Wait(After)
        .Then([this, &sign] {
            _needs->mPool.Get(_glow, {.position = sign.Position() + Vec3(0, 0.3f, 0), .localScale = EffectSize()});
        })
        .On(sign);
    tweens.InOrder()
        .Append(tweens.Move(sign, Axis::Y, ground + 1.8f, 0.15))
        .Join(tweens.Scale(sign, size * 1.7f, 0.15))
        .Append(tweens.Move(sign, Axis::Y, ground, 0.15).With(Ease::InQuad))
        .Join(tweens.Scale(sign, size, 0.15).With(Ease::InQuad))
        .Repeat(Hops)
        .After(After)
        .On(sign)
        .ForShow();
}

// The one next to its sign: there may be others on the park's other side.
static const Object& BuildingOf(const BuildingUnlockLevelData& zone) {
    const Paleness* number = NumberOf(zone);
    const auto far = [&](const auto& info) {
        return number ? FlatDistance(info->BuildingInfo->Owner().Position(), number->Owner().Position()) : 0;
    };
    return (*std::ranges::min_element(zone.LevelProgressionBuildingInfos, {}, far))->BuildingInfo->Owner();
}

static constexpr double CoinsLeave = 0.5; // seconds that they need out of the middle of the picture

void ZoneOpening::FallEvening(const BuildingUnlockLevelData& zone, bool coinsFly) {
    static constexpr double Stays = 1.65; // seconds, until the last firework is at its largest
    static constexpr float Lit = 9;       // units round its sign
    const Paleness* number = NumberOf(zone);
    if (!number) return;
    _evening = _needs->mPool.Get(_dusk, {.position = number->Owner().Position(), .localScale = Vec3(Lit)}).Owner();
    _evening->Find<Dusk>()->_stays = static_cast<float>(Stays + (coinsFly ? CoinsLeave : 0));
}

// The one that is to come and looks largest.
const Object& ZoneOpening::RideOf(const BuildingUnlockLevelData& zone) const {
    const auto size = [&eye = _needs->mCamera.MainCamera().Owner()](const auto& info) {
        const Vec3 half = BoundsOf(info->BuildingInfo->Owner(), eye).Half();
        return half.x * half.y;
    };
    return (*std::ranges::max_element(zone.LevelProgressionBuildingInfos, {}, size))->BuildingInfo->Owner();
}

void ZoneOpening::Show(const BuildingUnlockLevelData& zone, bool coinsFly) const {
    Object& building = zone.LevelProgressionBuildingInfos.front()->BuildingInfo->Owner();
    OfferPrices(zone);
    _needs->tweens.Wait(coinsFly ? CoinsLeave : 0)
        .Then([this, &zone, &park = building.In()] {
            BurstSign(zone);
            const Mesh::Box ride = BoundsOf(RideOf(zone), _needs->mCamera.MainCamera().Owner());
            for (const auto* fireworks : park.All<ZoneFireworks>()) fireworks->LeadTo(ride, EffectSize());
            Opened.Raise(BuildingOf(zone).Position());
        })
        .On(building);
}

// Its sign leaps up before the park, turns round, and stamps down: sparks fly, and colours run out from there.
void ZoneOpening::BurstSign(const BuildingUnlockLevelData& zone) const {
    static constexpr double Crouches = 0.1, Leaps = 0.24, Falls = 0.11, Bursts = 0.06; // seconds
    static constexpr float Large = 1.9f, High = 4, Margin = 5;                         // in sizes of effects
    static constexpr float Near = 15;            // units, so that nothing hides it
    static constexpr float BelowCounters = 0.7f; // of half the picture's height
    static constexpr float Rim = 0.15f;          // units round it
    const Paleness* number = NumberOf(zone);
    if (!number) return;
    Tweens& tweens = _needs->tweens;
    Object& sign = number->Owner();
    const Quat eye = _needs->mCamera.MainCamera().Owner().Rotation();
    const Vec3 size = sign.LocalScale(), place = sign.Position(), effect = EffectSize();
    const float seenAt = glm::dot(place - _needs->mCamera.MainCamera().Owner().Position(), eye * Vec3(0, 1, 0));
    const float top = BelowCounters * _needs->mCamera.CameraSize() - Margin * effect.x;
    const Vec3 leap(0, std::min(High * effect.x, top - seenAt), -Near);
    const Vec3 high = _needs->mCamera.MovedInside(place + eye * leap, Margin * effect.x);
    const Vec3 low = place + eye * Vec3(0, 0, -Near);
    const Vec3 large = size * Large * effect;
    for (Model* model : sign.FindAllBelow<Model>()) model->finish.rim = Color(1, 1, 1, Rim);
    tweens.InOrder()
        .Append(tweens.Scale(sign, size * Vec3(1.4f, 0.5f, 1.4f), Crouches))
        .Append(tweens.Scale(sign, large, Leaps).With(Ease::OutBack))
        .Join(tweens.MoveInWorld(sign, high, Leaps))
        .Append(tweens.MoveInWorld(sign, low, Falls).With(Ease::InCubic))
        .Call([this, &zone, place] {
            _needs->mPool.Get(_landing, InPicture(place + Vec3(0, 0.3f, 0)));
            Light(RideOf(zone));
            WashOver(zone, place);
        })
        .Append(tweens.Scale(sign, Vec3(0), Bursts).With(Ease::InQuad))
        .Insert(Crouches, tweens.TurnBy(sign, {0, 360, 0}, Leaps))
        .On(sign)
        .Then([&sign] { sign.Destroy(); });
}

// The light round its sign goes on to the new ride, and spreads before it: the ride shines by itself.
void ZoneOpening::Light(const Object& ride) const {
    static constexpr double Spreads = 0.5; // seconds
    static constexpr float Around = 5;     // units
    if (!_evening) return;
    const Mesh::Box box = BoundsOf(ride, ride.In().Root());
    _needs->tweens.MoveInWorld(*_evening, Vec3(box.Centre().x, 0, box.low.z), Spreads);
    _needs->tweens.Scale(*_evening, box.Half() + Around, Spreads);
}

// A bright ring brings the colours back, from there to the zone's border. Behind it all that stands there pops up.
void ZoneOpening::WashOver(const BuildingUnlockLevelData& zone, Vec3 from) const {
    static constexpr float Crosses = 0.6f; // seconds, as its ring on the ground
    static constexpr float Least = 20;     // units, so that a small zone's ring is seen, too
    Paleness& number = *NumberOf(zone);
    Object& ground = *number._models;
    const Mesh::Box box = BoundsOf(ground, ground.In().Root());
    const Vec3 corner = glm::max(glm::abs(box.low - from), glm::abs(box.high - from));
    const float far = std::max(glm::length(GetX0Z(corner)), Least);
    const LightWave wave{.from = from, .far = far, .speed = far / Crosses, .width = 4, .clears = number._strength};
    number.Change(0);
    wave.Run(_needs->tweens, ground, number.Models());
    _needs->mPool.Get(_ring, {.position = _needs->mCamera.BeforeAll(from), .localScale = Vec3(far)});
    HopLots(zone, wave);
    for (const ZoneBorder* border : ground.In().All<ZoneBorder>()) border->Raise(ground, wave, EffectSize());
}

// The nearest first.
static std::vector<BuildingComponent*> BuildingsOf(const BuildingUnlockLevelData& zone) {
    std::vector<BuildingComponent*> buildings;
    for (const auto& info : zone.LevelProgressionBuildingInfos)
        buildings.push_back(info->BuildingInfo->BuildingComponent);
    std::ranges::sort(buildings, {}, [](const BuildingComponent* building) { return building->Owner().Position().z; });
    return buildings;
}

// Nobody waits for the feast.
void ZoneOpening::OfferPrices(const BuildingUnlockLevelData& zone) const {
    static constexpr double First = 0.9, Later = 0.2; // seconds
    double after = First;
    for (BuildingComponent* building : BuildingsOf(zone)) {
        if (BuildingUI* price = building->UnlockUI)
            _needs->tweens.Wait(after).Then([price] { price->LockIcon(false); }).On(*building);
        if (building->_lockedView && building->_lockedView->IsActive()) after += Later;
    }
}

// What can turn does so for the first time, and its lamps come on. A landmark that belongs to no other shines with it.
void ZoneOpening::Present(const BuildingComponent& ride) const {
    static constexpr double Shines = 1.35, Fades = 0.4; // seconds
    static constexpr float Bright = 0.1f;
    Object& lot = *ride._lockedView;
    for (ParticleSystem* lamp : lot.FindAllBelow<ParticleSystem>()) lamp->Play();
    for (const FirstTurn* part : lot.FindAllBelow<FirstTurn>())
        _needs->tweens.TurnBy(part->Owner(), part->_by, static_cast<double>(part->_seconds)).With(Ease::InOutCubic);
    std::vector<Model*> sights;
    for (Landmark* sight : lot.In().All<Landmark>()) {
        if (sight->_buildings != std::vector{ride.StationType()}) continue;
        sight->RejoiceWith(ride.StationType());
        std::ranges::copy(sight->Owner().FindAllBelow<Model>(), std::back_inserter(sights));
    }
    const auto shine = [sights](const float& part) {
        for (Model* model : sights) model->finish.glow = Color(1, 1, 1, Bright * part);
    };
    shine(1);
    _needs->tweens.Value(1, 0, Fades, shine).With(Ease::InCubic).After(Shines).On(lot).ForShow();
    Dream(ride);
}

// All below that height over the ground is of light, with a golden line round it that is so wide, in units.
static void Gild(const Object& lot, float height, float line) {
    static constexpr float Edge = 1; // units
    for (Model* model : lot.FindAllBelow<Model>())
        model->finish = {.muted = model->finish.muted,
                         .flash = Color(1, 0.86f, 0.4f, 0.5f),
                         .glow = Color(1, 0.85f, 0.5f, 0.2f),
                         .rim = Color(1, 0.62f, 0.05f, line),
                         .sweepColor = Color(1, 1, 0.9f, 1),
                         .sweepPlace = height,
                         .sweepWidth = Edge,
                         .shinesToSweep = true};
}

// Gold climbs the pale ride that is to come, and shows what it will be. As day returns, it runs down into the ground,
// where it glows on round the lot.
void ZoneOpening::Dream(const BuildingComponent& ride) const {
    static constexpr double Climbs = 0.35, Shines = 1, Runs = 0.5, Overlaps = 0.1; // seconds
    static constexpr float Line = 0.16f, OverGround = 0.4f;                        // units
    Object& lot = *ride._lockedView;
    const Mesh::Box box = BoundsOf(lot, lot.In().Root());
    const float over = box.high.y + 3; // it leaps meanwhile
    const auto gild = [&lot, over](const float& height) { Gild(lot, height, Line * std::min(2 * height / over, 1.f)); };
    const auto glowRound = [this, &lot, box] {
        if (!lot.IsActive()) return; // somebody was quick to build
        _needs->mPool.Get(_gold, {.position = With(box.Centre(), {.y = OverGround}), .localScale = box.Half()});
    };
    const auto rest = [&lot] {
        for (Model* model : lot.FindAllBelow<Model>()) model->finish = {.muted = model->finish.muted};
    };
    Tweens& tweens = _needs->tweens;
    tweens.InOrder()
        .Append(tweens.Value(0, over, Climbs, gild).With(Ease::Linear))
        .Append(tweens.Value(over, over, Shines, gild))
        .Append(tweens.Value(box.high.y, 0, Runs, gild).With(Ease::InQuad))
        .CallAt(Climbs + Shines + Runs - Overlaps, glowRound)
        .Then(rest)
        .On(lot)
        .ForShow();
}

// Down, up, down as the wave comes by: each with a ring of light as it lands.
void ZoneOpening::HopLots(const BuildingUnlockLevelData& zone, const LightWave& wave) const {
    static constexpr Vec3 Flat(1.08f, 0.85f, 1.08f), Tall(0.93f, 1.15f, 0.93f);
    static constexpr float Height = 2; // units
    Tweens& tweens = _needs->tweens;
    for (const BuildingComponent* building : BuildingsOf(zone)) {
        if (!building->_lockedView || !building->_lockedView->IsActive()) continue; // somebody was quick to build
        Object& lot = *building->_lockedView;
        const float ground = lot.LocalPosition().y;
        const Vec3 size = lot.LocalScale();
        tweens.InOrder()
            .Call([this, building] { Present(*building); })
            .Append(tweens.Scale(lot, size * Flat, 0.12))
            .Append(tweens.Scale(lot, size * Tall, 0.18))
            .Join(tweens.Move(lot, Axis::Y, ground + Height, 0.18))
            .Append(tweens.Scale(lot, size * Flat, 0.18))
            .Join(tweens.Move(lot, Axis::Y, ground, 0.18).With(Ease::InQuad))
            .Call([this, &lot] { _needs->mPool.Get(_pop, InPicture(lot.Position() + Vec3(0, 0.2f, 0))); })
            .Append(tweens.Scale(lot, size, 0.3).With({Ease::OutBack, 3}))
            .After(wave.SecondsTo(lot.Position()))
            .On(lot);
    }
}
