#include "ui/elements/SparkleBurst.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/pool/MPool.h"
#include "core/pool/PooledBehaviour.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Vectors.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Rect.h"

static const ContentKind<SparkleBurst> sparkleBurstKind;

void SparkleBurst::Play() { _playedAt = _needs->clock.UnscaledTime(); }

void SparkleBurst::Enable() {
    if (_playAtOnce) Play();
}

Object& SparkleBurst::PlayAt(Vec2 anchoredPosition, Object& parent, TemplateOf<PooledBehaviour> burst, MPool& mPool,
                             float size) {
    Object& it = mPool.Get(burst, {.parent = &parent, .localScale = Vec3(size)}).Owner();
    it.Find<Rect>()->SetAnchoredPosition(anchoredPosition);
    it.Find<SparkleBurst>()->Play();
    return it;
}

void SparkleBurst::OnSight() {
    static constexpr double Late = 0.25; // seconds
    const auto played = std::exchange(_playedAt, std::nullopt);
    if (!played || _needs->clock.UnscaledTime() - *played > Late) return;
    if (*played < _burstAt + static_cast<double>(_pause)) return;
    _burstAt = *played;
    Burst();
}

// Out fast, as from an explosion, and large at once; then it hangs in the air, sinks and is gone.
void SparkleBurst::Burst() const {
    const Vec2 arc = glm::radians(_arc), drop(glm::conjugate(Owner().Rotation()) * Vec3(0, -_fall, 0));
    const auto chance = [this](float from, float to) { return _needs->random.Range("Sparkle", from, to); };
    static constexpr float GoldenRatio = 0.618f; // no two neighbours fly equally far
    const float first = chance(0, 1), uneven = _flutter > 0 ? 0.9f : 0.3f;
    const float nearest = _tossed ? 0.8f : 0.35f; // share of the way that the farthest flies
    for (int i = 0; i < _count; ++i) {
        PooledBehaviour& sparkle = _needs->mPool.Get(_sparkle, {.parent = &Owner(), .localScale = Vec3(0)});
        if (!picture.empty()) sparkle.Owner().Find<Image>()->SetModel(picture);
        if (!_tints.empty())
            sparkle.Owner().FindAllBelow<Image>().back()->_tint = _tints[static_cast<std::size_t>(i) % _tints.size()];
        const float part = (static_cast<float>(i) + chance(-uneven, uneven)) / static_cast<float>(_count);
        const Vec2 direction = Vec2(1, _height) * GetDirection(glm::mix(arc.x, arc.y, part));
        const float reach = glm::mix(nearest, 1.f, glm::fract(first + GoldenRatio * static_cast<float>(i)));
        Flight flight{.from = _hollow * direction, .way = reach * (_radius - _hollow) * direction, .drop = drop};
        flight.size = chance(_sizes.x, _sizes.y);
        flight.turn = chance(-_spin, _spin);
        if (_flutter > 0) {
            flight.drop *= chance(0.6f, 1.2f);
            flight.sway = _flutter * chance(0.6f, 1.2f) * (i % 2 == 0 ? 1.f : -1.f);
            flight.beats = chance(1.2f, 2);
        }
        const auto fly = [this, &rect = *sparkle.Owner().Find<Rect>(), flight](float done) {
            if (_tossed) return FlyAsCoin(rect, flight, done);
            if (_flutter > 0) return FlyAsPaper(rect, flight, done);
            FlyAsSpark(rect, flight, done);
        };
        _needs->tweens.Value(0, 1, static_cast<double>(chance(0.7f, 1) * _duration), fly)
            .With(Ease::Linear)
            .Then([&sparkle] { sparkle.ReturnToPool(); })
            .On(sparkle)
            .ForShow();
    }
}

void SparkleBurst::FlyAsSpark(Rect& sparkle, const Flight& flight, float done) const {
    static constexpr float Grown = 0.12f, Shrinks = 0.5f; // shares of its time
    const float left = 1 - done, gone = std::max(done - Shrinks, 0.f) / (1 - Shrinks);
    const float away = _gathers ? 1 - done * done : 1 - left * left * left * left;
    sparkle.SetAnchoredPosition(flight.from + flight.way * away + flight.drop * (done * done));
    sparkle.Owner().SetLocalScale(Vec3(flight.size * std::min(done / Grown, 1.f) * (1 - gone * gone)));
    sparkle.Owner().SetLocalRotation(Turned({0, 0, flight.turn * done}));
}

// Above where it was tossed up, and lands again.
static float BouncingHeight(float rise, float fall, float done) {
    static constexpr int Bounces = 3;
    static constexpr float Keeps = 0.5f; // of its speed
    for (int i = 0; i <= Bounces; ++i) {
        const float lands = rise / fall;
        if (done < lands) return (rise - fall * done) * done;
        done -= lands;
        rise *= Keeps;
    }
    return 0;
}

void SparkleBurst::FlyAsCoin(Rect& sparkle, const Flight& flight, float done) const {
    static constexpr float Grown = 0.08f, Shrinks = 0.78f; // shares of its time
    static constexpr float Narrowest = 0.3f;               // seen from its edge
    const float size = flight.size * std::min({done / Grown, 1.f, (1 - done) / (1 - Shrinks)});
    const float wide = std::abs(std::cos(glm::radians(flight.turn * done)));
    Vec2 place = flight.from + flight.way * done + flight.drop * (done * done);
    if (_bounces) place.y = BouncingHeight(flight.way.y, -flight.drop.y, done);
    sparkle.SetAnchoredPosition(place);
    sparkle.Owner().SetLocalScale({size * std::max(wide, Narrowest), size, 1});
}

// The air stops it at once. Then it sinks evenly, sways, and turns over and over.
void SparkleBurst::FlyAsPaper(Rect& sparkle, const Flight& flight, float done) {
    static constexpr float Drag = 11, Grown = 0.05f, Shrinks = 0.8f; // the latter two: shares of its time
    static constexpr float Narrowest = 0.35f;                        // seen from its edge
    const float away = 1 - std::exp(-Drag * done), sinks = done - away / Drag;
    const float beat = 2 * std::numbers::pi_v<float> * flight.beats * sinks;
    const Vec2 sway(flight.sway * std::sin(beat), 0.3f * std::abs(flight.sway) * (std::cos(2 * beat) - 1) / 2);
    sparkle.SetAnchoredPosition(flight.from + flight.way * away + flight.drop * sinks + sway * away);
    const float size = flight.size * std::min(done / Grown, 1.f) * std::min((1 - done) / (1 - Shrinks), 1.f);
    sparkle.Owner().SetLocalScale({size * glm::mix(Narrowest, 1.f, std::abs(std::cos(1.5f * beat))), size, 1});
    const float rocks = 0.25f * flight.sway * std::cos(beat); // as it slides to a side, that one is lower
    sparkle.Owner().SetLocalRotation(Turned({0, 0, flight.turn * (0.5f + done) + rocks * away}));
}
