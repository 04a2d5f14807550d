#include "progression/zones/ZoneOpening.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "core/pool/PooledParticleSystem.h"
#include "engine/content/Services.h"
#include "engine/motion/Tweens.h"
#include "engine/world/Screen.h"
#include "engine/world/models/ModelBounds.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/BuildingUI.h"
#include "park/levels/LevelProgression.h"
#include "park/stations/BuildingInfo.h"
#include "progression/zones/Paleness.h"
#include "progression/zones/StarSight.h"
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"

static const ServiceKind<ZoneOpening> zoneOpeningKind;

static constexpr double Flight = 0.6; // seconds of the camera

void ZoneOpening::Construct(Templates& templates) { _puff.it = &templates.Get("effects/Puff"); }

// What keeps a zone pale is the number on its sign.
static Paleness* NumberOf(const BuildingUnlockLevelData& zone) {
    const Ref<Object>& sign = zone.LevelProgressionBuildingInfos.front()->_lockedByProgressionView;
    return sign ? sign->Parent()->FindBelow<Paleness>() : nullptr;
}

static Vec3 MiddleOf(const BuildingUnlockLevelData& zone) {
    Vec3 middle(0);
    for (const auto& info : zone.LevelProgressionBuildingInfos) middle += info->BuildingInfo->Owner().Position();
    return middle / static_cast<float>(zone.LevelProgressionBuildingInfos.size());
}

void ZoneOpening::Cover(const BuildingUnlockLevelData& zone) const {
    if (const Paleness* number = NumberOf(zone)) // it stays when the rest of the sign goes
        number->Owner().SetParent(*zone.LevelProgressionBuildingInfos.front()->_lockedByProgressionView->Parent(),
                                  true);
    for (const auto& info : zone.LevelProgressionBuildingInfos)
        if (BuildingUI* price = info->BuildingInfo->BuildingComponent->UnlockUI) price->LockIcon(true);
}

void ZoneOpening::Show(const BuildingUnlockLevelData& zone) const {
    if (zone.CameraMovementBoundaries) FlyTo(MiddleOf(zone), Seconds + 0.4);
    BurstSign(zone, Flight);
    HopLots(zone, Flight + 0.15);
}

void ZoneOpening::Show(StarSight& sight, bool isInNewZone) const {
    static constexpr double LotsHop = 0.7;
    if (!isInNewZone) FlyTo(sight.Owner().Position(), sight._visit, BoundsOf(sight.Owner()).high.y);
    _needs->tweens.Wait(Flight + (isInNewZone ? LotsHop : 0)).Then([&sight] { sight.Appear(); }).On(sight);
}

// A wide window sees so little of the park's length that what is new would be gone again.
void ZoneOpening::FlyTo(Vec3 place, double seconds, float height) const {
    static constexpr float Near = 0.3f; // 0: as near as possible
    QuestCameraMover& mover = _needs->mCamera.QuestCameraMover();
    mover.ZoomQuestCamera({.Target = place, .ZoomCoefficient = Near, .Height = height});
    const bool isWide = _needs->screen.Aspect() > 1;
    _needs->tweens.Wait(seconds).Then([&mover, isWide] { mover.EndVisit(isWide); }).On(mover);
}

void ZoneOpening::BurstSign(const BuildingUnlockLevelData& zone, double after) const {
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
        .After(after)
        .On(sign);
    tweens.Value(number->_strength, 0, 0.5, [number](float strength) { number->Change(strength); })
        .After(after)
        .On(*number)
        .Then([&sign] { sign.Destroy(); });
}

// Down, up, down: the nearest first.
void ZoneOpening::HopLots(const BuildingUnlockLevelData& zone, double after) const {
    static constexpr Vec3 Flat(1.15f, 0.7f, 1.15f), Tall(0.92f, 1.2f, 0.92f);
    static constexpr float Height = 1.1f;                 // units
    static constexpr double Later = 0.22, PriceComes = 1; // seconds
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
        tweens.InOrder()
            .Append(tweens.Scale(lot, Flat, 0.12))
            .Append(tweens.Scale(lot, Tall, 0.16))
            .Join(tweens.Move(lot, Axis::Y, ground + Height, 0.16))
            .Append(tweens.Scale(lot, Flat, 0.16))
            .Join(tweens.Move(lot, Axis::Y, ground, 0.16).With(Ease::InQuad))
            .Call([building] { building->Celebrate(); })
            .Append(tweens.Scale(lot, Vec3(1), 0.25).With(Ease::OutBack))
            .After(after)
            .On(lot);
        after += Later;
    }
}
