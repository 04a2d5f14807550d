#include "park/buildings/buying/BuildingUpgradeUI.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "core/pool/PooledParticleSystem.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/scene/Vectors.h"
#include "engine/world/models/ModelBounds.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/UIBuildingUpgradeWindow.h"
#include "park/skins/SkinController.h"
#include "park/stations/BuildingInfo.h"
#include "ui/base/MUI.h"
#include "view/camera/MCamera.h"

static const ContentKind<BuildingUpgradeUI> buildingUpgradeUIKind;

void BuildingUpgradeUI::Construct(Templates& templates) {
    _landing.it = &templates.Get("effects/Landing");
    _popper.it = &templates.Get("effects/Popper");
    _upgradeEffect.it = &templates.Get("effects/Upgrade");
    _rays.it = &templates.Get("effects/UpgradeRays");
    Owner().Find<BuildingComponent>()->UpgradeUI = this;
}

// It rests while a look is chosen.
void BuildingUpgradeUI::Start() {
    BuildingComponent& building = *Owner().Find<BuildingComponent>();
    Init(building, building.ReactiveCanUpgrade());
    Subscriptions& lifetime = _lifetimeDisposables;
    lifetime.Add(FirstTrue(building.BuildingInfo->IsActive, [this] { SwitchOn(); }));
    lifetime.Add(building.SkinController->EventSkinSelectionStarted.Subscribe([this] {
        LockIcon(true);
        SwitchOff();
    }));
    lifetime.Add(building.SkinController->EventSkinSelectionEnded.Subscribe([this] {
        LockIcon(false);
        SwitchOn();
    }));
    lifetime.Add(building.EventPopupForced.Subscribe([this, &building] {
        if (building.CurrentLvl() > 0) ForceOpenPopup();
    }));
    lifetime.Add(building.EventCelebrated.Subscribe([this] { Celebrate(); }));
    lifetime.Add(building.EventUpgraded.Subscribe([this, &building] {
        if (building.CurrentLvl() == 1) return;
        const Mesh::Box box = BoundsOf(Owner());
        const PoolPose foot = FootOf(box);
        _needs->mPool.Get(_upgradeEffect, foot);
        _needs->mPool.Get(_rays, {.position = *foot.position + WayBehind(box), .localScale = foot.localScale});
    }));
}

static constexpr float LeastSize = 1.8f; // half, in units

// The ground under it, as large as it is: a new one may still be falling, and small.
PoolPose BuildingUpgradeUI::FootOf(const Mesh::Box& box) const {
    static constexpr float OverGround = 0.15f;
    const Vec3 middle = box.Centre(), half = box.Half();
    return {.position = Owner().ToWorld({middle.x, OverGround, middle.z}),
            .localScale = Vec3(std::max((half.x + half.z) / 2, LeastSize))};
}

// Paper flies from both sides and from behind, so that the building stands free in the middle.
void BuildingUpgradeUI::Celebrate() {
    static constexpr struct {
        Vec3 place, angles; // in halves of the building; degrees
    } Poppers[] = {{{-1.2f, 0, 0}, {0, 0, 42}}, {{1.2f, 0, 0}, {0, 0, -42}}, {{0, 0, 1.2f}, {20, 0, 0}}};
    const PoolPose foot = FootOf(BoundsOf(Owner()));
    _needs->mPool.Get(_landing, foot);
    const Vec3 size = glm::sqrt(*foot.localScale / LeastSize); // seen beside a large one, and a small one is seen
    for (const auto& [place, angles] : Poppers)
        _needs->mPool.Get(
            _popper,
            {.position = *foot.position + place * *foot.localScale, .localScale = size, .rotation = Turned(angles)});
}

// From its foot to the ground that its upper half hides from the player.
Vec3 BuildingUpgradeUI::WayBehind(const Mesh::Box& box) const {
    static constexpr float OverPaths = 0.5f;
    const Vec3 sight = _needs->mCamera.MainCamera().Owner().Rotation() * Vec3(0, 0, 1);
    return GetX0Z(sight) * (1.5f * box.Half().y / std::max(-sight.y, 0.1f)) + Vec3(0, OverPaths, 0);
}

UIBuildingWindow& BuildingUpgradeUI::TakeWindow(MUI& ui) const {
    return ui.PooledUI().GetNewPooledWindow<UIBuildingUpgradeWindow>();
}
