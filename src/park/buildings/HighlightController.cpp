/*
 * Runs a band of light and a blink over a set of models by writing into each model's finish on
 * every step of a tween. The base class owns the run: it asks the subclass which models to light
 * and which way the band goes, keeps weak hold of the models, and puts both effects into one
 * repeating sequence. The subclasses differ only in how they choose models and derive the way from
 * points or bounding boxes. Starting stops a former run first, and the end of the last round stops
 * it too.
 */
#include "park/buildings/HighlightController.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Scene.h"
#include "engine/world/models/Model.h"
#include "engine/world/models/ModelBounds.h"

static const PictureKind<HighlightController> highlightControllerKind;
static const PictureKind<PromotionHighlightController> promotionHighlightControllerKind;
static const ContentKind<BuildingShine> buildingShineKind;
static const ContentKind<GoldenLight> goldenLightKind;

static constexpr float Beyond = 0.3f; // units that the band goes further, so that nobody sees it begin or end

void BuildingHighlight::StartAnimation() {
    StopAnimation();
    for (Model* model : Lit()) _lit.emplace_back(*model);
    const auto onEach = [this](const auto& change) {
        // A model may be gone before the run ends, so each Ref is tested on every step.
        for (const Ref<Model>& model : _lit)
            if (model) change(model->finish);
    };
    const Sweep way = Way();
    const auto sweep = [this, way, onEach](float part) {
        // The band is a plane, given by its normal and its offset along that normal. With a way
        // from y = -0.6 to y = 10.6 and an upward normal, half time gives the place 5. The clamp
        // keeps an ease that overshoots from carrying the band off its way.
        const float place = glm::dot(glm::mix(way.from, way.to, std::clamp(part, 0.f, 1.f)), way.normal);
        onEach([&](Finish& finish) {
            finish.sweepPlace = place;
            finish.sweepNormal = way.normal;
            finish.sweepWidth = _width;
            finish.sweepColor = _highlightColor;
        });
    };
    const auto blink = [this, onEach](float time) {
        // Turns time into up and back: 0.25 gives 0.5, 0.5 gives 1, and 0.75 gives 0.5 again,
        // before the ease. With a linear ease and `_maxPercent` 0.4 the flash peaks at 0.4 of the
        // colour's alpha.
        const float part = Evaluate(_blinkEase, 1 - std::abs(2 * time - 1));
        onEach([&](Finish& finish) { finish.flash = Color(Vec3(_blinkColor), _blinkColor.a * _maxPercent * part); });
    };

    Tweens& tweens = _needs->tweens;
    const Sequence sequence = tweens.InOrder();
    // A zero normal means that the two ends coincide; then only the blink is left.
    if (way.normal != Vec3(0))
        sequence.Insert(0, tweens.Value(0, 1, static_cast<double>(_highlightDur), sweep)
                               .With(_highlightEase)
                               .After(static_cast<double>(_highlightDelay)));
    if (_useBlink) sequence.Insert(0, tweens.Value(0, 1, static_cast<double>(_blinkDur), blink));
    _sequence = sequence.Repeat(_useLoop ? 0 : _rounds).Then([this] { StopAnimation(); }).On(*this).ForShow();
}

void BuildingHighlight::StopAnimation() {
    _sequence.Kill();
    // Only the band's place and the flash go back to their defaults. Normal, width and colour keep
    // their last values, and the next sweep writes them anew.
    static const Finish plain;
    for (const Ref<Model>& model : _lit) {
        if (!model) continue;
        model->finish.sweepPlace = plain.sweepPlace;
        model->finish.flash = plain.flash;
    }
    _lit.clear();
}

BuildingHighlight::Sweep HighlightController::Way() const {
    const Vec3 from = _leftBotClosePoint->Position(), to = _rightTopFarPoint->Position();
    const float length = glm::distance(from, to);
    // Points back from the end to the start, so the place falls as the band moves on. From x = 0
    // to x = 4 the normal is -1 along x, and the place runs from 0.3 to -4.3. Points closer than
    // 1e-5 give zero instead of a division by almost nothing.
    const Vec3 normal = length > 1e-5f ? (from - to) / length : Vec3(0);
    return {from + normal * Beyond, to - normal * Beyond, normal};
}

BuildingHighlight::Sweep PromotionHighlightController::Way() const {
    // Without renderers these extremes stay, but then Lit() is empty as well and the sweep writes
    // to nothing.
    float bottom = std::numeric_limits<float>::max(), top = -bottom;
    for (const Model* model : _renderers) {
        const Mesh::Box box = BoundsOf(model->Owner(), In().Root());
        bottom = std::min(bottom, box.low.y);
        top = std::max(top, box.high.y);
    }
    // The width counts too, so that the band's edge, not just its middle, starts below the foot:
    // 0.3 + 0.3 puts the middle 0.6 under it.
    const float beyond = _width + Beyond;
    return {Vec3(0, bottom - beyond, 0), Vec3(0, top + beyond, 0), Vec3(0, 1, 0)};
}

std::vector<Model*> ClimbingLight::Lit() const {
    std::vector<Model*> all = Owner().FindAllBelow<Model>();
    // Looked up at each start, so parts switched on since the last run are lit in the next.
    std::erase_if(all, [](const Model* model) { return !model->IsActive(); });
    return all;
}

BuildingHighlight::Sweep ClimbingLight::Way() const {
    const Vec3 normal = glm::normalize(Vec3(0, 0.75f, 0.65f));
    const Mesh::Box box = BoundsOf(Owner(), In().Root());
    // Projects the box's half size onto the normal, which reaches its farthest corner because no
    // part of the normal is negative. Half sizes of 2, 4, 2 and a width of 0.3 give about 4.63 to
    // either side of the centre.
    const float half = glm::dot(box.Half(), normal) + _width;
    return {box.Centre() - normal * half, box.Centre() + normal * half, normal};
}
