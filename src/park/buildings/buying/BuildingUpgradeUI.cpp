#include "park/buildings/buying/BuildingUpgradeUI.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "core/pool/PooledParticleSystem.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Vectors.h"
#include "engine/world/models/ModelBounds.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/Landmark.h"
#include "park/buildings/buying/FestiveColors.h"
#include "park/buildings/buying/UIBuildingUpgradeWindow.h"
#include "park/skins/SkinController.h"
#include "park/stations/BuildingInfo.h"
#include "ui/base/MUI.h"
#include "view/camera/MCamera.h"

static const ContentKind<BuildingUpgradeUI> buildingUpgradeUIKind;

void BuildingUpgradeUI::Construct(Templates& templates) {
    _landing.it = &templates.Get("effects/Landing");
    _popper.it = &templates.Get("effects/Popper");
    _splash.it = &templates.Get("effects/Upgrade");
    _light.it = &templates.Get("effects/UpgradeLight");
    _sweep.it = &templates.Get("effects/UpgradeSweep");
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
    lifetime.Add(building.EventStarReceived.Subscribe([&building] { building.Celebrate(); }));
    lifetime.Add(building.EventUpgraded.Subscribe([this, &building] {
        if (building.CurrentLvl() > 1) Splash();
    }));
}

// Held down, the button upgrades many times a second: each splash has room to be seen.
void BuildingUpgradeUI::Splash() {
    static constexpr double NotBefore = 0.24; // seconds, the next one
    const double now = _needs->clock.GameTime();
    if (now < _splashedAt + NotBefore) return;
    _splashedAt = now;
    const Mesh::Box box = BoundsOf(Owner());
    Show(_splash, BehindIt(box));
    _needs->mPool.Get(_light, FootOf(box));
    _needs->mPool.Get(_sweep, BeforeIt(box));
    TellLandmarks();
}

void BuildingUpgradeUI::Show(TemplateOf<PooledParticleSystem> effect, const PoolPose& pose) const {
    const PooledParticleSystem& shown = _needs->mPool.Get(effect, pose);
    for (const FestiveColors* colors : In().All<FestiveColors>()) colors->Dye(shown);
}

void BuildingUpgradeUI::TellLandmarks() const {
    for (Landmark* landmark : In().All<Landmark>())
        landmark->RejoiceWith(Owner().Find<BuildingComponent>()->StationType());
}

static constexpr float LeastSize = 1.8f; // half, in units

// The ground under it, as large as it is.
PoolPose BuildingUpgradeUI::FootOf(const Mesh::Box& box) const {
    static constexpr float OverGround = 0.15f;
    const Vec3 middle = box.Centre(), half = box.Half();
    return {.position = Owner().ToWorld({middle.x, OverGround, middle.z}),
            .localScale = Vec3(std::max((half.x + half.z) / 2, LeastSize))};
}

// A new one is still high up, and small.
void BuildingUpgradeUI::Celebrate() {
    static constexpr double Falls = 0.2; // seconds
    _needs->tweens.Wait(Falls).Then([this] { Burst(); }).On(Owner());
}

// Paper flies from both sides and from behind, so that the building stands free in the middle. However far away the
// player is, it is a large thing on the screen.
void BuildingUpgradeUI::Burst() {
    static constexpr struct {
        Vec3 place, angles; // in halves of the building; degrees
    } Poppers[] = {{{-1.2f, 0, 0}, {0, 0, 42}}, {{1.2f, 0, 0}, {0, 0, -42}}, {{0, 0, 1.2f}, {20, 0, 0}}};
    static constexpr float MostSize = 4.3f;                   // half, in units: stars for a larger one would be huge
    static constexpr float Share = 0.07f, PaperShare = 0.05f; // at least, of half the picture's height
    const float picture = _needs->mCamera.CameraSize();
    PoolPose foot = FootOf(BoundsOf(Owner()));
    foot.localScale = glm::max(glm::min(*foot.localScale, MostSize), Share * picture);
    Show(_landing, foot);
    TellLandmarks();
    const Vec3 paper(std::max(PaperShare * picture, 0.55f * foot.localScale->x));
    for (const auto& [place, angles] : Poppers)
        _needs->mPool.Get(
            _popper,
            {.position = *foot.position + place * *foot.localScale, .localScale = paper, .rotation = Turned(angles)});
}

// Where its middle hides it from the player, over what is low there, and as large as the building looks from there.
PoolPose BuildingUpgradeUI::BehindIt(const Mesh::Box& box) const {
    static constexpr float Share = 0.05f; // at least, of half the picture's height
    const Vec3 sight = ForwardOf(_needs->mCamera.MainCamera().Owner().Rotation()), half = box.Half();
    const Vec3 shadow = GetX0Z(sight) * (half.y / std::max(-sight.y, 0.1f)); // that its middle throws, seen from there
    const float height = std::max(0.35f * half.y, 0.5f);
    return {.position = *FootOf(box).position + shadow * std::max(1 - height / half.y, 0.f) + Vec3(0, height, 0),
            .localScale =
                Vec3(std::max((half.x + half.z + glm::length(shadow)) / 2, Share * _needs->mCamera.CameraSize()))};
}

// Leans from the foot of its front to its farthest top, which is where it ends on the screen; near enough to the player
// that nothing of it hides this.
PoolPose BuildingUpgradeUI::BeforeIt(const Mesh::Box& box) const {
    const Vec3 sight = ForwardOf(_needs->mCamera.MainCamera().Owner().Rotation()), half = box.Half();
    const Vec3 away = glm::normalize(GetX0Z(sight)), share = glm::abs(glm::inverse(Owner().Rotation()) * away);
    const float deep = share.x * half.x + share.z * half.z, wide = share.z * half.x + share.x * half.z;
    const Vec3 rise = 2.f * (away * deep + Vec3(0, half.y, 0));
    return {.position = *FootOf(box).position - away * deep - sight * glm::length(half),
            .localScale = Vec3(std::max(wide, 1.f), glm::length(rise), 1),
            .rotation = LookingAlong(glm::cross(rise, glm::cross(away, rise)), rise)};
}

UIBuildingWindow& BuildingUpgradeUI::TakeWindow(MUI& ui) const {
    return ui.PooledUI().GetNewPooledWindow<UIBuildingUpgradeWindow>();
}
