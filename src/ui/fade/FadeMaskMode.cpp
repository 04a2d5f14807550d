/*
 * Moves a hole in the dark over a tutorial's target and narrows it until only the target is lit.
 * SetData comes first, as the place, the falloff and the label all depend on it; then SetActive,
 * OnFadeStarted for the wide start, and FadeIn for the way down. The circle animates its falloff,
 * the rectangle its scale.
 */
#include "ui/fade/FadeMaskMode.h"

#include <array>

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/Spotlight.h"
#include "ui/base/BaseUI.h"
#include "ui/elements/UIArrow.h"

static const ContentKind<CircleFadeMaskMode> circleFadeMaskModeKind;
static const ContentKind<RectangleFadeMaskMode> rectangleFadeMaskModeKind;

namespace {

struct Showing {
    bool isInPark;
    float falloff;     // of the circle
    float labelOffset; // below its middle
};
// Looked up by the number of the TutorialName, so the rows must keep the order of that enum.
constexpr std::array<Showing, 11> ByTutorial{{
    {false, 440, 270}, // None
    {true, 250, 210},  // Push
    {true, 220, 160},  // StationUpgrade
    {false, 340, 220}, // Outfit
    {false, 150, 125}, // LastLevelQuest
    {false, 220, 160}, // HybridEvent
    {false, 260, 180}, // HybridEventShop
    {true, 250, 175},  // AssistantOpen
    {true, 250, 175},  // AssistantExtend
    {false, 220, 160}, // CandyShopQuests
    {true, 800, 450},  // CandyShopMachine
}};

const Showing& Of(TutorialName tutorial) {
    const auto number = static_cast<std::size_t>(tutorial);
    // A number beyond the table, or a negative one, which the cast makes huge, gets the first row.
    return ByTutorial[number < ByTutorial.size() ? number : 0];
}

} // namespace

bool FadeMaskMode::IsInPark(TutorialName tutorial) { return Of(tutorial).isInPark; }
Rect& FadeMaskMode::MaskRect() const { return *Owner().Find<Rect>(); }
Spotlight& FadeMaskMode::Dark() const { return *Owner().Find<Spotlight>(); }

void FadeMaskMode::SetData(const FadeMaskModeData& data) {
    _target = data.Target;
    _tutorialName = data.TutorialName;
}

void FadeMaskMode::SetActive(bool on) {
    // For the rectangle this also resets the scale to 1, so OnFadeStarted has to come after it.
    ClearAnimation();
    Owner().SetActive(on);
}

void FadeMaskMode::UpdatePos() {
    if (!_target) return; // gone: the hole stays where it was
    // Things in the park are projected through the world camera, widgets are converted from their
    // place on the screen. A target that fits neither case leaves the hole where it is.
    if (IsInPark(_tutorialName) && _worldCamera)
        MaskRect().SetAnchoredPosition(_needs->baseUI.GetUIPositionCentred(*_worldCamera, _target->Position()));
    else if (const auto* widget = _target->Find<Rect>())
        MaskRect().SetAnchoredPosition(_needs->baseUI.GetUIPositionCentred(Vec3(widget->MiddleOnScreen(), 0)));
}

float CircleFadeMaskMode::GetFalloff(TutorialName tutorial) { return Of(tutorial).falloff; }

void CircleFadeMaskMode::SetData(const FadeMaskModeData& data) {
    static constexpr float ArrowHeight = 190; // units
    FadeMaskMode::SetData(data);
    // The hole is stretched upright only when an arrow hangs on the target; otherwise it has no
    // height of its own.
    MaskRect().SetHeight(data.Target && data.Target->FindBelow<UIArrow>() ? ArrowHeight : 0);
}

void CircleFadeMaskMode::OnFadeStarted() {
    Dark()._falloff = MaxFalloff;
    // Tells the spotlight where the narrowing will end while its falloff is still at the widest.
    Dark().narrowsTo = GetFalloff(_tutorialName);
}

void CircleFadeMaskMode::FadeIn() {
    Spotlight& dark = Dark();
    // Tied to this component by On, which is how ClearAnimation finds it.
    _needs->tweens
        .To([&dark] { return dark._falloff; }, [&dark](float falloff) { dark._falloff = falloff; },
            GetFalloff(_tutorialName), _circleAppearDur)
        .With(_circleAppearEase)
        .After(_circleAppearDelay)
        .Unscaled()
        .On(*this);
}

void CircleFadeMaskMode::ClearAnimation() {
    if (_needs) _needs->tweens.Kill(*this); // else it was never shown
}

Vec2 CircleFadeMaskMode::GetLabelPos() const {
    return MaskRect().AnchoredPosition() - Vec2(0, Of(_tutorialName).labelOffset);
}

// A row's edge is sharp, as others lie beside it; whole pictures fade into the dark.
static float SoftEdgeOf(Vec2 size) {
    static constexpr float OfRow = 36, RowHeight = 300; // units
    // A row of 800 by 100 gets the least, 36; a picture of 800 by 700 gets (700 - 300) / 2 = 200.
    return std::max(OfRow, (std::min(size.x, size.y) - RowHeight) * 0.5f);
}

void RectangleFadeMaskMode::SetData(const FadeMaskModeData& data) {
    FadeMaskMode::SetData(data);
    // No size given: size, radius and falloff stay as they were.
    if (data.RectSize == Vec2(0)) return;
    MaskRect().SetSize(data.RectSize);
    Dark()._radius = data.ModifierRadius;
    Dark()._falloff = SoftEdgeOf(data.RectSize);
}

// Starts five times as large, and FadeIn shrinks it to its true size.
void RectangleFadeMaskMode::OnFadeStarted() { Owner().SetLocalScale({5, 5, 1}); }

void RectangleFadeMaskMode::FadeIn() {
    _needs->tweens.Scale(Owner(), Vec3(1), _dur).With(_ease).After(_delay).Unscaled();
}

void RectangleFadeMaskMode::ClearAnimation() {
    if (_needs) _needs->tweens.Kill(Owner());
    // A killed tween leaves the scale somewhere between 5 and 1.
    Owner().SetLocalScale(Vec3(1));
}

Vec2 RectangleFadeMaskMode::GetLabelPos() const {
    // Always 50 below the lower edge: a hole 200 high puts the label 150 under its middle.
    return MaskRect().AnchoredPosition() - Vec2(0, MaskRect().Size().y * 0.5f + 50);
}
