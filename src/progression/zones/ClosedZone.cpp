#include "progression/zones/ClosedZone.h"

#include <algorithm>

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/camera/Camera.h"
#include "engine/world/models/ModelBounds.h"
#include "engine/world/physics/Collider.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/screen/GameScreen.h"
#include "ui/base/MUI.h"
#include "ui/elements/TipController.h"
#include "view/camera/CameraMover.h"
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"
#include "view/input/InputZoned.h"
#include "view/tapping/MouseClickableObject.h"

static const ContentKind<ClosedZone> closedZoneKind;

void ClosedZone::Enable() {
    CoverZone();
    _tapped.Add(Owner().Find<MouseClickableObject>()->EventPointerUp.Subscribe([this] {
        if (!ClosePooledWindows()) SayWhatOpensIt(_needs->input.LastActivityPosition());
    }));
}

// Whoever taps beside such a window only wants to be rid of it.
bool ClosedZone::ClosePooledWindows() const {
    bool wasOpen = false;
    for (PoolableWindow* window : _needs->mUI.PooledUI().AllPooledWindows()) {
        wasOpen |= window->IsOpened.Get();
        window->CloseByFade();
    }
    return wasOpen;
}

// Flat, as its ground: above it a finger would hit what lies in front, when it means the zone behind.
void ClosedZone::CoverZone() {
    static constexpr float Height = 0.5f; // metres
    const Object& zone = *Owner().Parent();
    Mesh::Box box = BoundsOf(zone);
    box.high.y = std::min(box.high.y, Height);
    BoxCollider& collider = *Owner().Find<BoxCollider>();
    collider._centre = Owner().ToLocal(zone.ToWorld(box.Centre()));
    collider._size = box.Half() * 2.f;
    collider.SetEnabled(false);
    collider.SetEnabled(true);
}

ClosedZone* ClosedZone::Around(const BuildingComponent& building) {
    const LevelProgression* progression = building.Owner().FindAbove<Level>()->LevelProgression();
    for (const BuildingUnlockLevelData& zone : progression->_buildingUnlockDatas) {
        const auto& buildings = zone.LevelProgressionBuildingInfos;
        const auto stands = [&](const auto& info) { return info->BuildingInfo == building.BuildingInfo; };
        if (std::ranges::none_of(buildings, stands)) continue;
        const Ref<Object>& sign = buildings.front()->_lockedByProgressionView;
        return sign && sign->IsActive() ? sign->Find<ClosedZone>() : nullptr;
    }
    return nullptr;
}

void ClosedZone::ExplainAt(Vec3 place) {
    StartRoutine("explain a closed zone", ExplainOnceSeen(place, _needs->mCamera.QuestCameraMover().Before()));
}

// There is nothing to be done there yet: the park goes back by itself, unless the player looks about.
Task<> ClosedZone::ExplainOnceSeen(Vec3 place, std::optional<ParkView> before) {
    static constexpr double Flight = 0.8, Reading = 4; // seconds
    co_await Seconds{Flight};
    CameraMover& mover = _needs->mCamera.CameraMover();
    const Vec3 there = mover.Target();
    SayWhatOpensIt(_needs->mCamera.WorldCamera().WorldToScreen(place));
    co_await Seconds{Reading};
    if (before) mover.GoBackTo(*before, there);
}

void ClosedZone::SayWhatOpensIt(Vec2 onScreen) const {
    ClosePooledWindows();
    _needs->mUI.GetWindow<GameScreen>()._tipsController->ShowAt(_needs->mUI.GetUIPositionCentred(Vec3(onScreen, 0)),
                                                                _needs->texts.Get("OpensAtStarLevel", _number));
}
