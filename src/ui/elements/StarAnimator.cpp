#include "ui/elements/StarAnimator.h"

#include <numbers>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/scene/Vectors.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/WidgetMotion.h"

static const ContentKind<StarAnimator> starAnimatorKind;
static const ContentKind<PooledUIStar> pooledUIStarKind;

static constexpr int AtFirst = 3;
static constexpr const char* StarRule = "LittleStar";

void StarAnimator::Disable() {
    for (PooledUIStar* star : Owner().FindAllBelow<PooledUIStar>()) star->ReturnToPool();
}

Task<> StarAnimator::Spawn() {
    for (int i = 0; i < AtFirst; ++i) AddStar();
    while (true) {
        co_await Seconds{_needs->random.Range(StarRule, 0.5f, 1.1f)};
        AddStar();
    }
}

void StarAnimator::AddStar() {
    PooledUIStar& star = _needs->mPool.Get(_starTemplate, {.parent = &Owner(), .localScale = Vec3(0)});
    const float size = _needs->random.Range(StarRule, 0.65f, 1.2f), squash = _needs->random.Range(StarRule, 0.75f, 1);
    const float seconds = _needs->random.Range(StarRule, 3, 4.5f);
    const float angle = _needs->random.Range(StarRule, 0, 2 * std::numbers::pi_v<float>),
                far = _needs->random.Range(StarRule, 150, 600);
    star._starImage->_tint = _needs->random.Pick(StarRule, _starColors);
    star.Owner().Find<Rect>()->SetAnchoredPosition(far * GetDirection(angle));
    star.Owner().SetLocalRotation({1, 0, 0, 0});
    const CancelToken shown = WhileActive();
    _needs->tweens.TurnBy(star.Owner(), {0, 0, 180}, seconds).While(shown);
    FadeTo(_needs->tweens, *star._starImage, 1, seconds).From(0).With(_starAlphaEase).While(shown);
    _needs->tweens.Scale(star.Owner(), {size, size * squash, size}, seconds)
        .From(Vec3(0))
        .With(_starScaleEase)
        .While(shown)
        .Then([&star] { star.ReturnToPool(); });
}
