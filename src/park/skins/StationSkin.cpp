/*
 * Puts a look on or off by activating its objects, and makes its pivots bounce unless it is shown
 * at once. The plain kind switches its own object, too; MultiMeshSkin leaves that alone and gives
 * its models recipes and tints instead.
 */
#include "park/skins/StationSkin.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/world/models/Model.h"

static const ContentKind<StationSkin> stationSkinKind;
static const ContentKind<MultiMeshSkin> multiMeshSkinKind;

void StationSkin::Show(bool immediate) {
    for (const auto& object : _objects) object->SetActive(true);
    Owner().SetActive(true);
    if (!immediate) AnimateBuildingBounce();
}

void StationSkin::Hide() {
    Owner().SetActive(false);
    for (const auto& object : _objects) object->SetActive(false);
}

void StationSkin::AnimateBuildingBounce() const {
    if (_pivots.empty()) Animate(Owner(), 1);
    for (std::size_t i = 0; i < _pivots.size(); ++i)
        Animate(*_pivots[i], i < _pivotAnimationAmplitude.size() ? _pivotAnimationAmplitude[i] : 1);
}

void StationSkin::Animate(Object& pivot, float amplitude) const {
    static constexpr float PunchForce = 0.28f;
    static constexpr double BounceDuration = 0.25;
    // A bounce cut short leaves a stretched scale from which the next would start, so the old one
    // ends and the scale returns to 1 first.
    _needs->tweens.Kill(pivot);
    pivot.SetLocalScale(Vec3(1));
    _needs->tweens.PunchScale(pivot, {0, PunchForce * amplitude, 0}, BounceDuration);
}

void MultiMeshSkin::Show(bool immediate) {
    for (const Element& element : _elements) {
        element.Model->Show(element.Recipe);
        element.Model->_tints = element.Tint;
    }
    for (const auto& object : _objects) object->SetActive(true);
    if (!immediate) AnimateBuildingBounce();
}

// The models keep their recipes and tints until another look sets its own.
void MultiMeshSkin::Hide() {
    for (const auto& object : _objects) object->SetActive(false);
}
