#include "ui/elements/SparkleBurst.h"

#include "core/pool/MPool.h"
#include "core/pool/PooledBehaviour.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/scene/Vectors.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/WidgetMotion.h"

static const ContentKind<SparkleBurst> sparkleBurstKind;

void SparkleBurst::Play() { _playedAt = _needs->clock.UnscaledTime(); }

void SparkleBurst::OnSight() {
    static constexpr double Late = 0.25; // seconds
    const auto played = std::exchange(_playedAt, std::nullopt);
    if (played && _needs->clock.UnscaledTime() - *played <= Late) Burst();
}

void SparkleBurst::Burst() const {
    const Vec2 arc = glm::radians(_arc);
    for (int i = 0; i < _count; ++i) {
        PooledBehaviour& sparkle = _needs->mPool.Get(_sparkle, {.parent = &Owner(), .localScale = Vec3(0.3f)});
        if (!picture.empty()) sparkle.Owner().Find<Image>()->SetModel(picture);
        Rect& rect = *sparkle.Owner().Find<Rect>();
        const float part =
            (static_cast<float>(i) + _needs->random.Range("Sparkle", -0.3f, 0.3f)) / static_cast<float>(_count);
        const float angle = glm::mix(arc.x, arc.y, part);
        const float far = _needs->random.Range("Sparkle", 0.6f, 1) * _radius;
        const float seconds = _needs->random.Range("Sparkle", 0.8f, 1) * _duration;
        rect.SetAnchoredPosition({0, 0});
        MoveTo(_needs->tweens, rect, far * GetDirection(angle), seconds).With(Ease::OutCubic);
        const Sequence size = _needs->tweens.InOrder();
        size.Append(_needs->tweens.Scale(sparkle.Owner(), Vec3(1), seconds * 0.35));
        size.Append(_needs->tweens.Scale(sparkle.Owner(), Vec3(0), seconds * 0.65).With(Ease::InQuad));
        size.Then([&sparkle] { sparkle.ReturnToPool(); }).On(sparkle);
    }
}
