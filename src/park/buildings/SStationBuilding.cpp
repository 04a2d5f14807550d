/*
 * Wires each registered building so that its level decides which of its spots are open.
 * Registration first hides all spots, then subscribes to upgrades and activation, and for
 * buildings with skins to the skin choice as well. These events lead to TryActivateStations, which
 * starts one task for each locked spot whose level is reached. That task unlocks and shows the
 * spot, plays its animation if wanted, and only then marks the building active.
 */
#include "park/buildings/SStationBuilding.h"

#include <algorithm>

#include "core/stats/LevelStats.h"
#include "engine/content/ContentKind.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/skins/SkinController.h"
#include "park/stations/StationInfo.h"
#include "view/appearing/ObjectAnimator.h"

static const ContentKind<SStationBuilding> sStationBuildingKind;

void SStationBuilding::OnInfoRegistered(BuildingInfo& building) {
    Subscriptions& lifetime = building.LifetimeDisposables;
    lifetime.Add(_needs->mGame.CurrentLevel.Subscribe([&building](Level* level) {
        if (level) level->RegisterBuilding(building);
    }));
    lifetime.Add(building.BuildingComponent->ReactiveCurrentLvl().Subscribe([this](int) { UpdateMaxLevel(); }));
    // Must come before the subscriptions below, or a spot that they have opened would be hidden
    // again.
    HideStations(building);
    if (building.StationType() == StationType::Reception)
        building.BuildingComponent->SetTutorialView(true);
    else
        lifetime.Add(building.BigUnlocked.Subscribe(
            [&building](bool isOpen) { building.BuildingComponent->SetTutorialView(isOpen); }));
    if (building.BuildingComponent->SkinController->HaveSkins())
        SubscribeForSkins(building);
    else
        Subscribe(building);
}

void SStationBuilding::UpdateMaxLevel() const {
    // Starts from the stored record, so it can't fall: a record of 30 stays with stations at 12
    // and 25, and becomes 41 once one reaches that.
    int highest = _needs->levelStats.MaxAchievedBuildingLevel.Get();
    for (const auto& [type, stat] : _needs->levelStats.UpgradedStationStats.Get())
        highest = std::max(highest, stat->UpgradedLevelNumber.Get());
    _needs->levelStats.MaxAchievedBuildingLevel.Set(highest);
}

void SStationBuilding::HideStations(const BuildingInfo& building) const {
    for (const StationInfo* station : building.Stations) {
        station->Owner().SetActive(false);
        if (station->EnableOnUnlock) station->EnableOnUnlock->SetActive(false);
    }
}

void SStationBuilding::Subscribe(BuildingInfo& building) {
    const BuildingComponent& component = *building.BuildingComponent;
    building.LifetimeDisposables.Add(
        component.EventUpgraded.Subscribe([this, &building] { TryActivateStations(building, false); }));
    building.LifetimeDisposables.Add(
        component.EventActivated.Subscribe([this, &building] { TryActivateStations(building, true); }));
}

// While the player chooses the look of a new building its first spot already shows, and opens with the choice.
void SStationBuilding::SubscribeForSkins(BuildingInfo& building) {
    const BuildingComponent& component = *building.BuildingComponent;
    Subscriptions& lifetime = building.LifetimeDisposables;
    lifetime.Add(component.SkinController->EventSkinSelectionStarted.SubscribeOnce(
        [this, &building] { TryAnimateStations(building); }));
    lifetime.Add(component.SkinController->EventSkinApplied.Subscribe(
        [this, &building] { TryActivateStations(building, true); }));
    lifetime.Add(component.EventUpgraded.Subscribe([this, &building, &component] {
        // Level 1 is left to the skin choice or the activation, which open the first spot without
        // its animation.
        if (component.CurrentLvl() > 1) TryActivateStations(building, false);
    }));
    lifetime.Add(component.EventActivated.Subscribe([this, &building] { TryActivateStations(building, true); }));
}

void SStationBuilding::TryAnimateStations(const BuildingInfo& building) {
    StationInfo& first = *building.Stations.front();
    // The spot stays locked here and is only shown, so that TryActivateStations still finds it to
    // open. The building needs at least one spot.
    if (first.IsUnlocked.Get()) return;
    Show(first);
    StartTask("spot appears", AnimateStation(&first));
}

void SStationBuilding::TryActivateStations(BuildingInfo& building, bool immediate) {
    const int level = building.BuildingComponent->CurrentLvl();
    const StageLevels stages = Stages();
    // Checks every stage, not just the latest: a building that comes in at level 50 opens three
    // spots at once, each in its own task. Spots beyond the number of stages are left alone.
    for (std::size_t i = 0; i < std::min(building.Stations.size(), stages.size()); ++i)
        if (!building.Stations[i]->IsUnlocked.Get() && level >= stages[i])
            StartTask("open a spot", ActivateStation(building.Stations[i], immediate));
}

Task<> SStationBuilding::ActivateStation(StationInfo* station, bool immediate) const {
    station->Owner().SetActive(true);
    station->BuildingInfo->NewStationAchieved.Raise();
    // Set before the animation is awaited, so that an upgrade in the meantime doesn't open the
    // same spot twice.
    station->IsUnlocked.Set(true);
    Show(*station);
    if (!immediate) co_await AnimateStation(station);
    // Waits for the animation, unless `immediate` skips it. Later spots set it again to the same
    // value.
    station->BuildingInfo->IsActive.Set(true);
}

Task<> SStationBuilding::AnimateStation(StationInfo* station) const {
    // Without an animator the task simply ends, and the spot opens with no delay.
    if (station->UnlockAnimator) co_await station->UnlockAnimator->Play();
}

// May run twice for a first spot, at the skin choice and at its opening; it only sets fixed
// states, so the second time changes nothing.
void SStationBuilding::Show(const StationInfo& station) const {
    station.Owner().SetActive(true);
    if (station.DisableOnUnlockObject) station.DisableOnUnlockObject->SetActive(false);
    if (station.EnableOnUnlock) station.EnableOnUnlock->SetActive(true);
    for (const auto& object : station.DisableOnUnlockObjectsAdditional) object->SetActive(false);
}
