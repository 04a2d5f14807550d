/*
 * Hangs pooled arrows over things to tap, at most one for each usage, and keeps them in one map
 * until they are hidden or the system is disabled. The first park's info shows the reception arrow
 * and arranges when that one and the slide's go away. Boxes with a visual are watched until one
 * appears packed, and a saved key keeps that hint from coming twice. Subscriptions go to the
 * LifetimeDisposables of the info that caused them.
 */
#include "park/introduction/SWorldArrow.h"

#include "core/pool/MPool.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "park/buildings/BuildingComponent.h"
#include "park/introduction/GameStartInfo.h"
#include "park/levels/GameStartEnd.h"
#include "park/skins/SkinController.h"
#include "park/stations/BuildingInfo.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "ui/base/MUI.h"
#include "view/camera/MCamera.h"

namespace PrefKeys {
static const PrefKey<int> HasPackedShown{"has_packed_shown"};
}

static const ContentKind<WorldArrowInfo> worldArrowInfoKind;
static const ContentKind<ArrowPlaceInfo> arrowPlaceInfoKind;
static const ContentKind<SWorldArrow> sWorldArrowKind;

static constexpr float PriceHeight = 96; // units of the mark over a building that can be bought
static constexpr float BelowPrice = 24;

void SWorldArrow::Construct(Templates& templates) { _arrow.it = &templates.Get("widgets/Arrow"); }

void SWorldArrow::ShowArrow(WorldArrowUsage usage, Object& point) {
    // A usage already shown keeps its arrow and target, so a second call with another point
    // changes nothing. For a new usage the lookup leaves an empty entry, which the last line
    // fills.
    if (_arrows[usage]) return;
    UIArrow& arrow = _needs->mPool.Get(_arrow, {.parent = &_needs->mUI.OverPark().Owner()});
    const bool isBelow = usage == WorldArrowUsage::Reception || usage == WorldArrowUsage::Packing;
    if (isBelow) arrow.Owner().SetLocalRotation(Turned({0, 0, 180})); // else it would hide the park's name on the gate
    const bool hasNoPrice = usage == WorldArrowUsage::Investor || usage == WorldArrowUsage::ClawMachine;
    // Slide and NextStep hang 96 units above the point, Reception and Packing 24 units below it
    // and upside down, Investor and ClawMachine without any offset.
    const Vec2 overPrice = hasNoPrice ? Vec2(0) : Vec2(0, isBelow ? -BelowPrice : PriceHeight);
    arrow.SetFollowTarget(point, *arrow.Owner().Find<Rect>(), _needs->mUI, _needs->mCamera.WorldCamera(), overPrice);
    _arrows[usage] = arrow;
}

void SWorldArrow::HideArrow(WorldArrowUsage usage) {
    // The slot is emptied as the arrow is taken out, so the usage can be shown again later; hiding
    // what isn't shown does nothing.
    if (const Ref<UIArrow> arrow = std::exchange(_arrows[usage], nullptr)) _needs->mPool.Free(*arrow);
}

void SWorldArrow::ShowArrowOnSlide() {
    for (const WorldArrowInfo* info : All<WorldArrowInfo>()) ShowArrow(WorldArrowUsage::Slide, *info->_slidePoint);
}

bool SWorldArrow::IsShown(WorldArrowUsage usage) const {
    // A hidden usage stays in the map with an empty reference, so finding its key alone doesn't
    // mean that an arrow hangs.
    const auto arrow = _arrows.find(usage);
    return arrow != _arrows.end() && arrow->second;
}

void SWorldArrow::OnInfoRegistered(WorldArrowInfo& info) {
    if (_needs->gameStats.LevelNumber() > 0) return;
    if (!IsGameStartEnded(_needs->prefsManager, _needs->gameStats, _needs->levelStats)) {
        ShowArrow(WorldArrowUsage::Reception, *info._receptionPoint);
        info.LifetimeDisposables.Add(
            info._gameStartInfo->EndTutorial.SubscribeOnce([this] { HideArrow(WorldArrowUsage::Reception); }));
    }
    const BuildingComponent& slide = *info._slide->BuildingComponent;
    // Only a slide still at level 0 that has skins gets this: the start of the choice takes its
    // arrow away.
    if (slide.CurrentLvl() == 0 && slide.SkinController->HaveSkins())
        info.LifetimeDisposables.Add(slide.SkinController->EventSkinSelectionStarted.SubscribeOnce(
            [this] { HideArrow(WorldArrowUsage::Slide); }));
}

void SWorldArrow::OnInfoRegistered(UnpackingInfo& info) {
    if (!info._useBoxVisual) return;
    info.LifetimeDisposables.Add(info.UnpackingParams.Subscribe([this, &info](const UnpackingParams& now) {
        if (now == UnpackingInfo::PackedUnpackingParams && !_needs->prefsManager.HasKey(PrefKeys::HasPackedShown))
            OnPackedAppeared(info);
    }));
}

void SWorldArrow::OnPackedAppeared(UnpackingInfo& info) {
    // Saved before the arrow hangs, so a further box, even after a restart, no longer passes the
    // check in the subscription.
    _needs->prefsManager.SetInt(PrefKeys::HasPackedShown, 1);
    // The arrow follows this helper object, placed _tutorialArrowHeight above the box. It has to
    // outlast the arrow, so below the arrow is hidden first and the helper destroyed after.
    Object& parent = In().Root().AddChild("PackedArrowParent");
    parent.SetPosition(info.PackedVisualParent()->Position() + Vec3(0, info._tutorialArrowHeight, 0));
    ShowArrow(WorldArrowUsage::Packing, parent);
    BoxAppeared.Raise();
    info.LifetimeDisposables.Add(First(
        info.UnpackingParams, [](const UnpackingParams& now) { return now.IsUnpacked; },
        [this, &parent](const UnpackingParams&) {
            BoxUnpacking.Raise();
            HideArrow(WorldArrowUsage::Packing);
            parent.Destroy();
        }));
}

void SWorldArrow::OnSystemDisable() {
    for (const auto& [usage, arrow] : std::exchange(_arrows, {}))
        if (arrow) _needs->mPool.Free(*arrow);
}
