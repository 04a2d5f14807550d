#include "park/buildings/buying/BuildingUpgradeUI.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "core/pool/PooledParticleSystem.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/models/ModelBounds.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/UIBuildingUpgradeWindow.h"
#include "park/skins/SkinController.h"
#include "park/stations/BuildingInfo.h"
#include "ui/base/MUI.h"

static const ContentKind<BuildingUpgradeUI> buildingUpgradeUIKind;

void BuildingUpgradeUI::Construct(Templates& templates) {
    _confetti.it = &templates.Get("effects/Confetti");
    _landing.it = &templates.Get("effects/Landing");
    _upgradeEffect.it = &templates.Get("effects/Upgrade");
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
        if (building.CurrentLvl() > 1) _needs->mPool.Get(_upgradeEffect, Foot());
    }));
}

// The ground under it, as large as it is: a new one may still be falling, and small.
PoolPose BuildingUpgradeUI::Foot() const {
    static constexpr float OverGround = 0.15f, Least = 1.8f;
    const Mesh::Box box = BoundsOf(Owner());
    const Vec3 middle = box.Centre(), half = box.Half();
    return {.position = Owner().ToWorld({middle.x, OverGround, middle.z}),
            .localScale = Vec3(std::max((half.x + half.z) / 2, Least))};
}

void BuildingUpgradeUI::Celebrate() {
    static constexpr float OverFoot = 3;
    const PoolPose foot = Foot();
    _needs->mPool.Get(_landing, foot);
    _needs->mPool.Get(_confetti, {.position = *foot.position + Vec3(0, OverFoot, 0)});
}

UIBuildingWindow& BuildingUpgradeUI::TakeWindow(MUI& ui) const {
    return ui.PooledUI().GetNewPooledWindow<UIBuildingUpgradeWindow>();
}
