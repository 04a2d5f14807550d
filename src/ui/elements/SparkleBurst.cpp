#include "ui/elements/SparkleBurst.h"

#include <algorithm>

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

void SparkleBurst::PlayAt(Vec2 anchoredPosition, Object& parent, TemplateOf<PooledBehaviour> burst, MPool& mPool,
                          float size) {
    const Object& it = mPool.Get(burst, {.parent = &parent, .localScale = Vec3(size)}).Owner();
    it.Find<Rect>()->SetAnchoredPosition(anchoredPosition);
    it.Find<SparkleBurst>()->Play();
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
    const float first = chance(0, 1);
    for (int i = 0; i < _count; ++i) {
        PooledBehaviour& sparkle = _needs->mPool.Get(_sparkle, {.parent = &Owner(), .localScale = Vec3(0)});
        if (!picture.empty()) sparkle.Owner().Find<Image>()->SetModel(picture);
        if (!_tints.empty()) sparkle.Owner().Find<Image>()->_tint = _tints[static_cast<std::size_t>(i) % _tints.size()];
        const float part = (static_cast<float>(i) + chance(-0.3f, 0.3f)) / static_cast<float>(_count);
        const Vec2 direction = Vec2(1, _height) * GetDirection(glm::mix(arc.x, arc.y, part));
        const Vec2 from = _hollow * direction;
        const float reach = glm::mix(0.35f, 1.f, glm::fract(first + GoldenRatio * static_cast<float>(i)));
        const Vec2 way = reach * (_radius - _hollow) * direction;
        const float size = chance(_sizes.x, _sizes.y), turn = chance(-_spin, _spin);
        const auto fly = [&rect = *sparkle.Owner().Find<Rect>(), from, way, drop, size, turn,
                          gathers = _gathers](float done) {
            static constexpr float Grown = 0.12f, Shrinks = 0.5f; // shares of its time
            const float left = 1 - done, gone = std::max(done - Shrinks, 0.f) / (1 - Shrinks);
            const float away = gathers ? 1 - done * done : 1 - left * left * left * left;
            rect.SetAnchoredPosition(from + way * away + drop * (done * done));
            rect.Owner().SetLocalScale(Vec3(size * std::min(done / Grown, 1.f) * (1 - gone * gone)));
            rect.Owner().SetLocalRotation(Turned({0, 0, turn * done}));
        };
        _needs->tweens.Value(0, 1, static_cast<double>(chance(0.7f, 1) * _duration), fly)
            .With(Ease::Linear)
            .Then([&sparkle] { sparkle.ReturnToPool(); })
            .On(sparkle)
            .ForShow();
    }
}
