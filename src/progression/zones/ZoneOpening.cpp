#include "progression/zones/ZoneOpening.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "core/pool/MPool.h"
#include "core/pool/PooledParticleSystem.h"
#include "engine/content/Services.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Vectors.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/marks/BuildingUI.h"
#include "park/levels/LevelProgression.h"
#include "park/stations/BuildingInfo.h"
#include "progression/zones/Paleness.h"
#include "view/camera/MCamera.h"

static const ServiceKind<ZoneOpening> zoneOpeningKind;

void ZoneOpening::Construct(Templates& templates) {
    _wave.it = &templates.Get("effects/ZoneOpened");
    for (const char* firework : {"effects/Firework", "effects/BlueFirework", "effects/PinkFirework"})
        _fireworks.emplace_back().it = &templates.Get(firework);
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

void ZoneOpening::Show(const BuildingUnlockLevelData& zone) const {
    BurstSign(zone);
    HopLots(zone);
    LaunchFireworks(zone);
}

static Vec3 MiddleOf(const BuildingUnlockLevelData& zone) {
    Vec3 sum(0);
    for (const auto& info : zone.LevelProgressionBuildingInfos) sum += info->BuildingInfo->Owner().Position();
    return sum / static_cast<float>(zone.LevelProgressionBuildingInfos.size());
}

void ZoneOpening::BurstSign(const BuildingUnlockLevelData& zone) const {
    Paleness* number = NumberOf(zone);
    if (!number) return;
    Tweens& tweens = _needs->tweens;
    Object& sign = number->Owner();
    const Vec3 size = sign.LocalScale(), middle = MiddleOf(zone);
    tweens.InOrder()
        .Call([this, middle] { _needs->mPool.Get(_wave, {.position = middle + Vec3(0, 0.6f, 0)}); })
        .Append(tweens.Scale(sign, size * 1.5f, 0.1))
        .Append(tweens.Scale(sign, Vec3(0), 0.1).With(Ease::InQuad))
        .On(sign);
    tweens.Value(number->_strength, 0, 0.25, [number](float strength) { number->Change(strength); })
        .After(0.05)
        .On(*number)
        .Then([&sign] { sign.Destroy(); });
}

// Down, up, down: the nearest first.
void ZoneOpening::HopLots(const BuildingUnlockLevelData& zone) const {
    static constexpr Vec3 Flat(1.15f, 0.7f, 1.15f), Tall(0.92f, 1.2f, 0.92f);
    static constexpr float Height = 1.6f;                  // units
    static constexpr double Later = 0.2, PriceComes = 0.7; // seconds
    double after = 0.2;
    std::vector<BuildingComponent*> buildings;
    for (const auto& info : zone.LevelProgressionBuildingInfos)
        buildings.push_back(info->BuildingInfo->BuildingComponent);
    std::ranges::sort(buildings, {}, [](const BuildingComponent* building) { return building->Owner().Position().z; });
    Tweens& tweens = _needs->tweens;
    for (BuildingComponent* building : buildings) {
        if (BuildingUI* price = building->UnlockUI)
            tweens.Wait(after + PriceComes).Then([price] { price->LockIcon(false); }).On(*building);
        if (!building->_lockedView || !building->_lockedView->IsActive()) continue; // somebody was quick to build
        Object& lot = *building->_lockedView;
        const float ground = lot.LocalPosition().y;
        const Vec3 size = lot.LocalScale();
        tweens.InOrder()
            .Append(tweens.Scale(lot, size * Flat, 0.12))
            .Append(tweens.Scale(lot, size * Tall, 0.16))
            .Join(tweens.Move(lot, Axis::Y, ground + Height, 0.16))
            .Append(tweens.Scale(lot, size * Flat, 0.16))
            .Join(tweens.Move(lot, Axis::Y, ground, 0.16).With(Ease::InQuad))
            .Append(tweens.Scale(lot, size, 0.25).With(Ease::OutBack))
            .After(after)
            .On(lot);
        after += Later;
    }
}

// What lies beyond the picture's edge is celebrated inside of it; none: it can be seen itself.
std::optional<Vec3> ZoneOpening::PlaceInPicture(Vec3 zone) const {
    static constexpr float Edge = 0.9f, Inside = 0.6f; // shares of the way from the middle to the edge
    const Object& camera = _needs->mCamera.MainCamera().Owner();
    const Vec3 place = camera.Position(), sight = camera.Rotation() * Vec3(0, 0, 1);
    const Vec3 middle = place + sight * (place.y / std::max(-sight.y, 0.1f));
    const Vec4 onScreen = _needs->mCamera.WorldCamera().ViewProjection() * Vec4(zone, 1);
    const float away = std::max(std::abs(onScreen.x), std::abs(onScreen.y));
    if (away < Edge) return std::nullopt;
    return middle + (zone - middle) * (Inside / away);
}

void ZoneOpening::LaunchFireworks(const BuildingUnlockLevelData& zone) const {
    static constexpr std::array Around{Vec3(0, 4, 0), Vec3(-4, 6, 4), Vec3(4, 5, -3)};
    static constexpr double Later = 0.3; // seconds
    const auto place = PlaceInPicture(MiddleOf(zone));
    for (std::size_t i = 0; place && i < Around.size(); ++i)
        _needs->tweens.Wait(Later * static_cast<double>(i))
            .Then([this, i, place = *place + Around[i]] {
                _needs->mPool.Get(_fireworks[i % _fireworks.size()], {.position = place});
            })
            .On(zone.LevelProgressionBuildingInfos.front()->BuildingInfo->Owner());
}
