#include "progression/zones/ZoneOpening.h"

#include <algorithm>
#include <array>

#include "core/pool/MPool.h"
#include "core/pool/PooledParticleSystem.h"
#include "engine/content/Services.h"
#include "engine/motion/Tweens.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/marks/BuildingUI.h"
#include "park/levels/LevelProgression.h"
#include "park/stations/BuildingInfo.h"
#include "progression/zones/Paleness.h"

static const ServiceKind<ZoneOpening> zoneOpeningKind;

void ZoneOpening::Construct(Templates& templates) {
    _puff.it = &templates.Get("effects/Puff");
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

void ZoneOpening::BurstSign(const BuildingUnlockLevelData& zone) const {
    Paleness* number = NumberOf(zone);
    if (!number) return;
    Tweens& tweens = _needs->tweens;
    Object& sign = number->Owner();
    const Vec3 size = sign.LocalScale();
    tweens.InOrder()
        .Append(tweens.Scale(sign, size * Vec3(1.2f, 0.8f, 1.2f), 0.1))
        .Append(tweens.Scale(sign, size * 1.3f, 0.1))
        .Call([this, &sign] { _needs->mPool.Get(_puff, {.position = sign.Position()}); })
        .Append(tweens.Scale(sign, Vec3(0), 0.14).With(Ease::InQuad))
        .On(sign);
    tweens.Value(number->_strength, 0, 0.5, [number](float strength) { number->Change(strength); })
        .On(*number)
        .Then([&sign] { sign.Destroy(); });
}

// Down, up, down: the nearest first.
void ZoneOpening::HopLots(const BuildingUnlockLevelData& zone) const {
    static constexpr Vec3 Flat(1.15f, 0.7f, 1.15f), Tall(0.92f, 1.2f, 0.92f);
    static constexpr float Height = 1.1f;                 // units
    static constexpr double Later = 0.22, PriceComes = 1; // seconds
    double after = 0.15;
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
            .Call([building] { building->Celebrate(); })
            .Append(tweens.Scale(lot, size, 0.25).With(Ease::OutBack))
            .After(after)
            .On(lot);
        after += Later;
    }
}

// Round its buildings, one after the other.
void ZoneOpening::LaunchFireworks(const BuildingUnlockLevelData& zone) const {
    static constexpr std::array Places{Vec3(0, 4, 0), Vec3(-6, 5, -3), Vec3(5, 6, -4), Vec3(-2, 5, -7), Vec3(7, 4, 1)};
    static constexpr double First = 0.1, Later = 0.36; // seconds
    const auto& buildings = zone.LevelProgressionBuildingInfos;
    for (std::size_t i = 0; i < Places.size(); ++i) {
        Object& building = buildings[i % buildings.size()]->BuildingInfo->Owner();
        _needs->tweens.Wait(First + Later * static_cast<double>(i))
            .Then([this, &building, i] {
                _needs->mPool.Get(_fireworks[i % _fireworks.size()], {.position = building.Position() + Places[i]});
            })
            .On(building);
    }
}
