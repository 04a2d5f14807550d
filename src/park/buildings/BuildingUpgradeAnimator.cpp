#include "park/buildings/BuildingUpgradeAnimator.h"

#include <spdlog/spdlog.h>
#include <algorithm>
#include <cctype>
#include <cmath>

#include "core/audio/MVibration.h"
#include "engine/content/ContentKind.h"
#include "engine/content/Templates.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Vectors.h"
#include "engine/world/models/Figure.h"
#include "engine/world/models/Model.h"
#include "engine/world/models/ModelBounds.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/HighlightController.h"

static const DocumentKind configKind("config/BuildingAnimator", &ReadAs<BuildingAnimatorConfig>);

static const ContentKind<BuildingUpgradeAnimator> buildingUpgradeAnimatorKind;

static constexpr double UpTime = 0.08, DownTime = 0.12; // seconds
static constexpr float Overshoot = 0.34f, Crouch = 0.15f;

void BuildingUpgradeAnimator::Construct(Templates& templates) {
    templates.ReadInto(_config, "config/BuildingAnimator");
}

void BuildingUpgradeAnimator::Wake() {
    BuildingComponent& building = *Owner().Find<BuildingComponent>();
    _lifetime.Add(building.EventUpgraded.Subscribe([this, &building] {
        if (building.CurrentLvl() > 1) Play(); // what is new has its own way to appear
    }));
    _lifetime.Add(building.EventImproved.Subscribe([this](Improvement) {
        Burst(1);
        Owner().Find<GoldenLight>()->StartAnimation();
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

// Held down, the button upgrades many times a second: each bounce has time to rise then, and is larger than the last.
void BuildingUpgradeAnimator::AnimateJump() {
    static constexpr float Rises = 0.2f;               // seconds
    static constexpr float Grows = 0.05f, Most = 1.4f; // with each level; in the end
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
    _inARow = _bounce.IsPlaying() ? _inARow + 1 : 0;
    if (!_bounce.IsPlaying() || _bouncedFor > Rises) Bounce(std::min(1 + Grows * static_cast<float>(_inARow), Most));
    _needs->mVibration.PlayVibro(VibroEvent::LevelUpgradePurchase, false);
}

static bool IsWithin(const Mesh::Box& box, const Figure& person) {
    const Vec3 place = person.Owner().Position();
    return glm::clamp(place, box.low, box.high) == place;
}

// Those who are on it go along, and not those who stand beside it.
void BuildingUpgradeAnimator::FindRiders(Mesh::Box building) {
    static constexpr float OverGround = 0.4f; // units
    for (const Ref<Figure>& rider : _riders)
        if (rider) rider->swelling = Mat4(1); // who may have got off since
    _riders.clear();
    building.low.y += OverGround;
    for (Figure* person : In().All<Figure>())
        if (IsWithin(building, *person)) _riders.emplace_back(*person);
}

// It ducks, leaps, the smaller it is the further, lands with all its weight, and settles.
BuildingUpgradeAnimator::Pose BuildingUpgradeAnimator::PoseAt(float time, float strength, float height) const {
    static constexpr Vec3 Over(0, 1, 0), Out(0, 0, -1.5f); // z points away from the player
    const float up = _config.Up.At(time), taller = _config.Taller.At(time), wider = _config.Wider.At(time);
    Pose pose;
    pose.size = 1.f + strength * _config.Grows.At(height) * Vec3(wider, taller, wider);
    pose.size *= 1 + strength * _config.Nears.At(height) * up;
    pose.place = strength * _config.Leaps.At(height) * up * (isUnderWindow ? Out : Over);
    pose.lean = _side * strength * _config.Leans * up;
    return pose;
}

// That is only a look, whatever the jump does meanwhile.
void BuildingUpgradeAnimator::Bounce(float strength) {
    static constexpr float Calms = 25; // how soon an earlier one has gone
    _bounce.Kill();
    _bouncedFor = 0;
    _side = -_side;

    const Mesh::Box all = BoundsOf(Owner(), In().Root());
    FindRiders(all);
    const std::vector<Model*> found = Owner().FindAllBelow<Model>();
    const std::vector<Ref<Model>> models(found.begin(), found.end());
    const Vec3 foot = With(all.Centre(), {.y = all.low.y});
    const float height = all.high.y - all.low.y;
    const auto toss = [this, models, foot, height, strength, before = _pose](const float& time) {
        _bouncedFor = time;
        const float left = std::exp(-Calms * time);
        _pose = PoseAt(time, strength, height);
        _pose.size += (before.size - 1.f) * left;
        _pose.place += before.place * left;
        _pose.lean += before.lean * left;
        Mat4 tossed = glm::translate(Mat4(1), foot + _pose.place) * glm::mat4_cast(Turned({0, 0, _pose.lean}));
        tossed = glm::translate(glm::scale(tossed, _pose.size / Vec3(1, Owner().LocalScale().y, 1)), -foot);
        for (const Ref<Model>& model : models)
            if (model) model->tossed = tossed;
        for (const Ref<Figure>& rider : _riders)
            if (rider) rider->swelling = tossed;
    };
    const auto land = [this, models] {
        _pose = {};
        for (const Ref<Model>& model : models)
            if (model) model->tossed.reset();
        for (const Ref<Figure>& rider : _riders)
            if (rider) rider->swelling = Mat4(1);
    };
    const float length = _config.Taller.End();
    _bounce = _needs->tweens.Value(0, length, static_cast<double>(length), toss)
                  .With(Ease::Linear)
                  .Then(land)
                  .On(*this)
                  .ForShow();
}

// It flashes, with a line of light round it that gets thinner and is gone. Held down, the button upgrades so often that
// it shines all the time, and doesn't flicker.
void BuildingUpgradeAnimator::Flash() {
    static constexpr float Calm = 0.22f; // seconds until only the line is left
    const float begins = _light.IsPlaying() ? Calm : 0, ends = _config.Rim.End();
    _light.Kill();
    Shine(0);
    const std::vector<Model*> models = Renderers();
    if (models.empty()) return spdlog::error("There is nothing of {} to see that could flash.", Owner().name);
    _lit.assign(models.begin(), models.end());
    const auto shine = [this](const float& time) { Shine(time); };
    _light = _needs->tweens.Value(begins, ends, static_cast<double>(ends - begins), shine)
                 .With(Ease::Linear)
                 .On(*this)
                 .ForShow();
}

void BuildingUpgradeAnimator::Shine(float time) {
    for (const Ref<Model>& model : _lit) {
        if (!model) continue;
        model->finish.flash = Color(Vec3(_config.FlashColor), _config.Flash.At(time));
        model->finish.glow = Color(Vec3(_config.GlowColor), _config.Glow.At(time));
        model->finish.rim = Color(Vec3(_config.RimColor), _config.Rim.At(time));
    }
}

void BuildingUpgradeAnimator::Play() {
    AnimateJump();
    Flash();
}

void BuildingUpgradeAnimator::Burst(float strength) {
    Bounce(strength);
    _light.Kill();
    Flash();
}
