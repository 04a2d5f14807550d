#include "park/buildings/BuildingUpgradeAnimator.h"

#include <spdlog/spdlog.h>
#include <algorithm>
#include <cctype>

#include "core/audio/MVibration.h"
#include "engine/content/ContentKind.h"
#include "engine/content/Templates.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Vectors.h"
#include "engine/world/models/Model.h"
#include "engine/world/models/ModelBounds.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/HighlightController.h"
#include "park/buildings/Wobble.h"

static const DocumentKind configKind("config/BuildingAnimator", &ReadAs<BuildingAnimatorConfig>);

static const ContentKind<BuildingUpgradeAnimator> buildingUpgradeAnimatorKind;

static constexpr double UpTime = 0.08, DownTime = 0.12; // seconds
static constexpr float Overshoot = 0.34f, Crouch = 0.15f;
static constexpr float Stretched = 0.2f; // share of its height that it only seems to jump higher

void BuildingUpgradeAnimator::Construct(Templates& templates) {
    templates.ReadInto(_config, "config/BuildingAnimator");
}

void BuildingUpgradeAnimator::Wake() {
    BuildingComponent& building = *Owner().Find<BuildingComponent>();
    _lifetime.Add(building.EventUpgraded.Subscribe([this, &building] {
        if (building.CurrentLvl() > 1) Play(); // what is new has its own way to appear
    }));
}

static bool Contains(const std::string& text, const std::string& part) {
    const auto same = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
    return std::search(text.begin(), text.end(), part.begin(), part.end(), same) != text.end();
}

std::vector<Model*> BuildingUpgradeAnimator::Renderers() const {
    std::vector<Model*> all = Owner().FindAllBelow<Model>();
    std::erase_if(all, [this](const Model* model) {
        return !model->IsActive() || std::ranges::any_of(_config.Filter, [model](const std::string& word) {
            return Contains(model->Owner().name, word);
        });
    });
    return all;
}

float BuildingUpgradeAnimator::GetScale() const {
    const float y = Owner().LocalScale().y;
    return y * _config.ScaleCurve.At(std::clamp((y - 1) / 0.4f, 0.f, 1.f)) + _targetScaleModifier;
}

// The building's height and place change together, so that its foot stays on the ground.
Tween BuildingUpgradeAnimator::Stretch(float from, float to, double seconds, Ease ease) {
    return _needs->tweens
        .Value(from, to, seconds,
               [this](const float& scale) {
                   Object& building = Owner();
                   building.SetLocalScale(With(building.LocalScale(), {.y = scale}));
                   building.SetPosition(With(building.Position(), {.y = _pivotHeight + scale * _toBuilding}));
               })
        .With(std::move(ease));
}

void BuildingUpgradeAnimator::AnimateJump() {
    const float peak = GetScale() - 1;
    if (!_jump.IsPlaying()) {
        const float foot = BoundsOf(Owner()).low.y; // the building stands upright
        _pivotHeight = Owner().Position().y + foot;
        _toBuilding = -foot;
    }
    _jump.Kill();
    _jump = _needs->tweens.InOrder()
                .Append(Stretch(1 + Crouch * peak, 1 + peak, UpTime, Ease::OutQuad))
                .Append(Stretch(1 + peak, 1 - Overshoot * peak, DownTime * 0.9, Ease::InSine))
                .Append(Stretch(1 - Overshoot * peak, 1, DownTime * 0.7, Ease::OutSine))
                .On(*this);
    _wobble.Kill();
    _wobble = Wobble(_needs->tweens, Owner(), Stretched, 0.45);
    _needs->mVibration.PlayVibro(VibroEvent::LevelUpgradePurchase, false);
}

// White light climbs it, and a line round it gets thinner and is gone: its own colours stay to be seen. Held down, the
// button upgrades many times a second: each light reaches the top then, before the next one starts.
void BuildingUpgradeAnimator::Flash() {
    static constexpr double Thins = 0.5;                   // seconds
    static constexpr float Share = 0.44f, Thinnest = 0.9f; // of half its height; units
    if (UpgradeSheen& sheen = *Owner().Find<UpgradeSheen>(); !sheen.IsRunning()) {
        Owner().Find<BuildingShine>()->StopAnimation();
        sheen._width = std::max(Share * BoundsOf(Owner()).Half().y, Thinnest);
        sheen.StartAnimation();
    }
    _rim.Kill();
    ShowRim(0);
    const std::vector<Model*> models = Renderers();
    if (models.empty()) return spdlog::error("There is nothing of {} to see that could flash.", Owner().name);
    _lit.assign(models.begin(), models.end());
    _rim = _needs->tweens.Value(1, 0, Thins, [this](const float& wide) { ShowRim(wide); })
               .With(Ease::InQuad)
               .On(*this)
               .ForShow();
}

void BuildingUpgradeAnimator::ShowRim(float wide) {
    for (const Ref<Model>& model : _lit)
        if (model) model->finish.rim = Color(Vec3(_config.RimColor), _config.RimWidth * wide);
}

void BuildingUpgradeAnimator::Play() {
    AnimateJump();
    Flash();
}
