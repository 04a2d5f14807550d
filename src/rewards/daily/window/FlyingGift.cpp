#include "rewards/daily/window/FlyingGift.h"

#include <array>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/BezierCurve.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Likeness.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/elements/Glitter.h"

static const ContentKind<FlyingGift> flyingGiftKind;

void FlyingGift::FlyTo(const Rect& button) {
    static constexpr double Pops = 0.3, Stays = 0.25; // seconds
    _needs->tweens.Scale(Owner(), Vec3(1), Pops).From(Vec3(0.6f)).With({Ease::OutBack, 2.5f}).On(*this);
    _needs->tweens.Wait(Pops + Stays)
        .Then([this, to = Ref(button)] {
            if (!to) return ReturnToPool();
            Sweep(*to);
        })
        .On(*this);
}

static constexpr double Flies = 0.5;

// What bursts out where the gift lands comes from behind the button.
Object& FlyingGift::Light(const Rect& button) const {
    static constexpr double Comes = 0.25, Stays = 0.9, Goes = 0.3; // seconds; it stays after the landing
    Tweens& tweens = _needs->tweens;
    PooledBehaviour& lit = _needs->mPool.Get(_litButton, {.parent = Owner().Parent()});
    lit.Owner().FindBelow<Likeness>()->of = &button.Owner();
    lit.Owner().Find<Rect>()->SetAnchoredPosition(SwitchToRectTransform(button.MiddleOnScreen(), *Owner().Parent()));
    auto& group = *lit.Owner().Find<CanvasGroup>();
    FadeTo(tweens, group, 1, Comes).From(0).On(lit);
    FadeTo(tweens, group, 0, Goes).After(Flies + Stays).Then([&lit] { lit.ReturnToPool(); }).On(lit);
    return lit.Owner();
}

void FlyingGift::Sweep(const Rect& button) {
    static constexpr float Landing = 0.4f, Bow = 0.3f, Reach = 200; // its size then, part of its way, units
    Rect& rect = *Owner().Find<Rect>();
    const Vec2 from = rect.AnchoredPosition();
    const Vec2 to = SwitchToRectTransform(button.MiddleOnScreen(), *Owner().Parent()), way = to - from;
    const Vec2 beside = (from.x < 0 ? -Bow : Bow) * Vec2(way.y, -way.x); // towards the middle of the screen
    const std::array<Vec2, 4> bow{from, from - 0.1f * way + beside, to - 0.3f * way + beside, to};

    Glitter& light = *_needs->mPool.Get(_glitter, {.parent = Owner().Parent()}).Owner().Find<Glitter>();
    for (Object* below : {&light.Owner(), &Light(button)}) below->SetPlaceAmongSiblings(Owner().PlaceAmongSiblings());
    light.Follow(rect);
    _needs->tweens.Scale(Owner(), Vec3(Landing), Flies).With(Ease::InQuad).On(*this);
    _needs->tweens.Value(0, 1, Flies, [&rect, bow](float part) { rect.SetAnchoredPosition(GetPointOn(bow, part)); })
        .With(Ease::InQuad)
        .Then([this, &light, to = Ref(button)] {
            light.Burst(Owner().Find<Rect>()->MiddleOnScreen(), 8, Reach);
            light.FadeAway();
            if (to) _needs->tweens.PunchScale(to->Owner(), Vec3(0.28f, 0.2f, 0), 0.6, 4, 0.6f);
            ReturnToPool();
        })
        .On(*this);
}
