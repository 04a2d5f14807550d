/*
 * Plays a show that needs no input: FadeIn resets the state, then runs Cut, Shake and Burst in
 * order and closes the window. Those steps don't move the pieces themselves but change
 * _partsSpread and _glow, which Update turns into place, angle and colour for each piece that
 * OnOpened gathered. The holder's position is shared too: Cut pushes it along, and the shakes
 * swing round wherever it then is.
 */
#include "monetisation/noads/NoAdsPurchaseScreen.h"

#include <cmath>
#include <numbers>

#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/scene/Vectors.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Diorama.h"
#include "engine/widgets/WidgetMotion.h"
#include "engine/world/models/Model.h"

static const ContentKind<NoAdsPurchaseScreen> noAdsPurchaseScreenKind;

static constexpr float Size = 1.6f, SizeBeforeBurst = 2.1f;

Object& NoAdsPurchaseScreen::Sign() const { return *_cutPartsParent->FindPath("Stage/Sign"); }
Rect& NoAdsPurchaseScreen::Holder() const { return *_cutPartsParent->Owner().Find<Rect>(); }

void NoAdsPurchaseScreen::OnOpened() {
    Window::OnOpened();
    // The resting places are taken at the first opening only, since after a show the pieces lie
    // spread apart. The pointers are plain ones, so the sign must keep its children.
    if (!_parts.empty()) return;
    for (const auto& part : Sign().Children()) _parts.push_back({part.get(), part->LocalPosition()});
}

void NoAdsPurchaseScreen::Update() {
    static constexpr float Turn = 18; // degrees
    for (std::size_t i = 0; i < _parts.size(); ++i) {
        Object& part = *_parts[i].it;
        // The rest is measured from the sign's own origin, so scaling it drives the pieces
        // outwards: at a spread of 5, one that rests at 10 lies at 60.
        part.SetLocalPosition(_parts[i].rest * (1 + _partsSpread));
        // Neighbours turn opposite ways, by 90 degrees at a spread of 5.
        part.SetLocalRotation(Turned({0, 0, (i % 2 == 0 ? Turn : -Turn) * _partsSpread}));
        part.Find<Model>()->finish.flash = Color(1, 1, 1, _glow);
    }
}

void NoAdsPurchaseScreen::FadeIn() {
    _partsSpread = _glow = 0;
    Holder().SetAnchoredPosition(Vec2(0));
    _mainGlow->_tint.a = 0;
    // FadeOut has shrunk them to nothing if the window was open before.
    for (const Part& part : _parts) part.it->SetLocalScale(Vec3(1));
    FadeTo(Moving(), *_back, 1, 0.4).From(0).With(Ease::Linear).On(*this);
    Moving().Scale(Sign(), Vec3(Size), 0.4).From(Vec3(0)).After(0.35).With(Ease::OutBack);
    // The sign has grown by 0.75 s. With the default times the first blade starts at 1.07 s: 0.5
    // of pause here and 0.57 inside Cut.
    Moving()
        .InOrder()
        .Pause(0.5)
        .Append(Cut())
        .Append(Shake())
        .Append(Burst())
        .Then([this] { CloseByFade(); })
        .On(*this);
}

// Lays all cuts out on one time line, with now as the moment reached. By default the first blade
// flies from 0.57 to 0.92 s and the second starts at 1.455, its flight shortened to 0.315 s.
Tween NoAdsPurchaseScreen::Cut() {
    static constexpr float TrailTime = 0.1f, Quicker = 0.9f, Gap = 0.014f; // which a cut leaves
    const Sequence cuts = Moving().InOrder();
    Vec2 place(0);
    float flyTime = _bladeFlyTime;
    double now = 0;
    for (const BladeWay& way : _bladePoints) {
        now += static_cast<double>(flyTime + TrailTime + _bladeDelay);
        const Vec2 direction = SetLength(way.EndPoint - way.StartPoint, 1);
        // The pushes add up, so the sign isn't drawn back between cuts but wanders on with each
        // hit.
        place += direction * _cutFeedbackStrength;
        // The way and the direction are copied, as this runs long after the loop has ended.
        cuts.CallAt(now, [this, way, direction] {
            _blade->SetAnchoredPosition(way.StartPoint);
            _blade->Owner().SetLocalRotation(Turned({0, 0, glm::degrees(std::atan2(direction.y, direction.x))}));
            _blade->Owner().SetActive(true);
        });
        cuts.Insert(now, MoveTo(Moving(), *_blade, way.EndPoint, flyTime).With(Ease::InQuad).Then([this] {
            _blade->Owner().SetActive(false);
        }));
        // At 0.7 of the time InQuad has covered 0.49 of the way, so the sign reacts when the blade
        // is about in its middle.
        const double hit = now + static_cast<double>(flyTime * 0.7f),
                     flash = static_cast<double>(_cutFeedbackDuration * 0.4f);
        cuts.Insert(hit, MoveTo(Moving(), Holder(), place, _cutFeedbackDuration).With(Ease::OutCirc));
        cuts.Insert(hit, FadeTo(Moving(), *_mainGlow, 0.2f, flash).With(Ease::OutSine));
        cuts.CallAt(hit, [this] { _partsSpread += Gap; });
        cuts.Insert(hit + flash, FadeTo(Moving(), *_mainGlow, 0, flash).With(Ease::InSine));
        now += static_cast<double>(flyTime);
        flyTime *= Quicker;
    }
    // The max keeps the pause from going negative when the flight time is longer than the recoil.
    return cuts.Pause(static_cast<double>(std::max(0.f, _cutFeedbackDuration - flyTime)));
}

// All four run side by side. The glow ends at 0.8 and the sign at SizeBeforeBurst, and Burst goes
// on from there: change the 0.8 in both.
Tween NoAdsPurchaseScreen::Shake() {
    return Moving()
        .InOrder()
        .Append(ShakePosition(_mainShakeStrength, _mainShakeDuration, _mainShakeVibrato, false))
        .Join(Moving().Value(0, 0.8f, _mainShakeDuration, [this](float glow) { _glow = glow; }).With(Ease::InSine))
        .Join(FadeTo(Moving(), *_mainGlow, 1, _mainShakeDuration).With(Ease::InQuart))
        .Join(Moving().Scale(Sign(), Vec3(SizeBeforeBurst), _mainShakeDuration).With(Ease::InSine));
}

// The spread starts from its present value, read through the getter, because it depends on how
// many cuts there were.
Tween NoAdsPurchaseScreen::Burst() {
    static constexpr float Spread = 5, Light = 10;
    const double seconds = static_cast<double>(_glowCooldownDuration);
    return Moving()
        .InOrder()
        .Append(
            Moving()
                .To([this] { return _partsSpread; }, [this](float spread) { _partsSpread = spread; }, Spread, seconds)
                .With(_partsSpreadEase))
        .Join(Moving().Scale(_mainGlow->Owner(), Vec3(Light), seconds).With(_partsSpreadEase))
        .Join(FadeTo(Moving(), *_mainGlow, 0, seconds).With(_partsSpreadEase))
        .Join(Moving().Scale(Sign(), Vec3(Size), seconds).With(_partsSpreadEase))
        .Join(ShakePosition(_mainShakeStrength * 2.f, _mainShakeDuration * 0.7f, _mainShakeVibrato / 2, true))
        .Join(Moving().Value(0.8f, 0, seconds, [this](float glow) { _glow = glow; }).With(_glowCooldownEase));
}

// To and fro round its place, each time in another direction.
Tween NoAdsPurchaseScreen::ShakePosition(Vec2 strength, float seconds, int vibrato, bool fadesOut) const {
    std::vector<Vec2> swings;
    // By default 1.5 s at 14 a second give 22 swings. Counting up to and including the end leaves
    // at least one even for a very short shake, which size() - 1 below relies on.
    for (int i = 0; i <= static_cast<int>(seconds * static_cast<float>(vibrato)); ++i) {
        const float angle = _needs->random.Range("NoAdsShake", 0, 2 * std::numbers::pi_v<float>);
        swings.push_back(strength * GetDirection(angle));
    }
    // Shared by both closures: the middle is known only when the shake starts, after the cuts have
    // moved the holder.
    const auto middle = std::make_shared<Vec2>();
    return Moving()
        .Value(0, static_cast<float>(swings.size()), seconds,
               [this, swings, fadesOut, middle](float swung) {
                   // The whole part picks the swing and the fraction its phase: 2.5 is the third
                   // swing at full reach. At whole numbers the reach is 0, so the direction
                   // changes without a jump. The final value equals size(), hence the min.
                   const auto swing = std::min(static_cast<std::size_t>(swung), swings.size() - 1);
                   const float part = std::sin((swung - std::floor(swung)) * std::numbers::pi_v<float>);
                   const float left = fadesOut ? 1 - swung / static_cast<float>(swings.size()) : 1;
                   Holder().SetAnchoredPosition(*middle + swings[swing] * part * left);
               })
        .OnStart([this, middle] { *middle = Holder().AnchoredPosition(); })
        .With(Ease::Linear);
}

Tween NoAdsPurchaseScreen::FadeOut() {
    // Nothing waits for these; they take 0.2 s and are done before the returned fade of 0.3 s.
    for (const Part& part : _parts) Moving().Scale(*part.it, Vec3(0), 0.2).With(Ease::InSine);
    return FadeTo(Moving(), *_back, 0, 0.3).With(Ease::Linear);
}
