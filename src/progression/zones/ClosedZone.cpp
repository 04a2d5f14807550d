/*
 * Lets the player tap a zone that is still closed and tells which buildings it will bring. Enable
 * lays a flat collider over the zone and listens for taps; a tap first closes pooled windows, and
 * the tip appears if none of them was open. The zone's number picks its entry in the level's
 * progression.
 */
#include "progression/zones/ClosedZone.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/models/ModelBounds.h"
#include "engine/world/physics/Collider.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"
#include "park/screen/GameScreen.h"
#include "park/stations/BuildingInfo.h"
#include "ui/base/MUI.h"
#include "ui/elements/TipController.h"
#include "view/input/InputZoned.h"
#include "view/tapping/MouseClickableObject.h"

static const ContentKind<ClosedZone> closedZoneKind;

void ClosedZone::Enable() {
    CoverZone();
    _tapped.Add(Owner().Find<MouseClickableObject>()->EventPointerUp.Subscribe([this] {
        if (!ClosePooledWindows()) SayWhatItBrings(_needs->input.LastActivityPosition());
    }));
}

// Whoever taps beside such a window only wants to be rid of it.
bool ClosedZone::ClosePooledWindows() const {
    bool wasOpen = false;
    for (PoolableWindow* window : _needs->mUI.PooledUI().AllPooledWindows()) {
        // Read before closing, which may change it.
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
    // A zone from 0 to 6 metres gets a box from 0 to 0.5.
    box.high.y = std::min(box.high.y, Height);
    BoxCollider& collider = *Owner().Find<BoxCollider>();
    // The bounds are in the zone's space and the collider's centre in this object's, so the way
    // leads through the world.
    collider._centre = Owner().ToLocal(zone.ToWorld(box.Centre()));
    collider._size = box.Half() * 2.f;
    // Switched off and on after the change, so that it is enabled with its new shape.
    collider.SetEnabled(false);
    collider.SetEnabled(true);
}

void ClosedZone::SayWhatItBrings(Vec2 onScreen) const {
    ClosePooledWindows();
    const auto& zones = _needs->mGame.LevelNow().LevelProgression()->_buildingUnlockDatas;
    std::string buildings;
    // Zones are numbered from 1, so zone 3 reads entry 2; a number outside the list makes at()
    // throw.
    for (const auto& building : zones.at(static_cast<std::size_t>(_number) - 1).LevelProgressionBuildingInfos) {
        if (!buildings.empty()) buildings += ",\n";
        // The enumerator's name is the key of the text, so renaming one needs a text under the new
        // name.
        buildings += _needs->texts.Get(boost::describe::enum_to_string(building->BuildingInfo->StationType(), ""));
    }
    _needs->mUI.GetWindow<GameScreen>()._tipsController->ShowAt(_needs->mUI.GetUIPositionCentred(Vec3(onScreen, 0)),
                                                                _needs->texts.Get("ZoneBringsAt", _number, buildings));
}
