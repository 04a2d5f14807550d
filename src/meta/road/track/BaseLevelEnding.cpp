/*
 * Puts a building at the end of the last chunk and shows it either growing out of the haze or
 * complete at once. Both ways first stop new chunks, then place the building, then set its look.
 * It hangs on the chunk and so comes nearer with the road.
 */
#include "meta/road/track/BaseLevelEnding.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/world/models/Model.h"
#include "meta/road/track/IdleRunningLevel.h"

static const ContentKind<BaseLevelEnding> baseLevelEndingKind;

static constexpr float ThickestHaze = 0.75f;

IdleRunningLevel& BaseLevelEnding::Level() const { return *Owner().FindAbove<IdleRunningLevel>(); }

void BaseLevelEnding::ResetEnding() {
    _needs->tweens.Kill(*this);
    IsActiveNow.Set(false);
    // Back from the chunk, which returns to the pool and is used again elsewhere.
    _building->SetParent(Owner(), false);
    _building->SetActive(false);
}

void BaseLevelEnding::Place() {
    const IdleRunningStageChunk& last = Level().LastChunk();
    _building->SetParent(last.Owner(), false);
    _building->SetLocalPosition({0, 0, last._length});
    _building->SetActive(true);
    for (const Ref<Object>& door : _doors) door->SetLocalRotation(Turned(Vec3(0)));
}

void BaseLevelEnding::UpdateVisual(float part) const {
    _building->SetLocalScale(Vec3(glm::mix(_startBuildingScale, _endBuildingScale, part)));
    // Halfway, the haze is at 0.375 and, with the default scales, the house at 0.65.
    const Color haze(Vec3(Level()._haze), ThickestHaze * (1 - part));
    for (Model* model : _building->FindAllBelow<Model>()) model->finish.flash = haze;
}

void BaseLevelEnding::AnimateEnding() {
    IsActiveNow.Set(true);
    // Before Place, or another chunk could follow behind the house.
    Level().StopSpawnChunk();
    Place();
    UpdateVisual(0);
    _needs->tweens.Value(0, 1, _buildingSnapDur, [this](float part) { UpdateVisual(part); }).On(*this);
}

void BaseLevelEnding::EndImmediate() {
    Level().StopSpawnChunk();
    Place();
    UpdateVisual(1);
    Level().Move(RequiredDistance());
}

void BaseLevelEnding::OpenDoors(double seconds) {
    static constexpr float Wide = 95; // degrees
    for (const Ref<Object>& door : _doors) {
        // Doors on either side of the middle turn in opposite directions, so they open as a pair.
        const float side = door->LocalPosition().x > 0 ? -1.f : 1.f;
        _needs->tweens.Turn(*door, Turned({0, side * Wide, 0}), seconds).On(*this);
    }
}

float BaseLevelEnding::RequiredDistance() const {
    // A road that ends 60 units ahead leaves 56.5 to go at the default distance. EndImmediate
    // moves the road by just this much.
    return Level().LastChunk().FarthestZ() - Level().CharacterPoint().Position().z - _minDistance;
}
