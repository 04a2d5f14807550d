/*
 * Flies a ticket to a target with a glitter that follows it, then returns itself to the pool.
 * Launch picks a random start around the target, which OnScreen mirrors where it would be too far
 * out, and runs turn, scale and flight side by side. The end of the flight sets off the finish.
 */
#include "monetisation/ads/FlyingWorldTicket.h"

#include <numbers>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "engine/scene/Vectors.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/elements/Glitter.h"

static const ContentKind<FlyingWorldTicket> flyingWorldTicketKind;

// Where it would stand out of the screen, it comes from the other side.
Vec2 FlyingWorldTicket::OnScreen(Vec2 end, Vec2 aside) const {
    static constexpr float Margin = 180; // units: it is large, and swings back before it flies
    const Vec2 room = Owner().Find<Rect>()->Size() / 2.f - Margin;
    // Each axis is decided alone. With room (320, 820), end (200, 0) and aside (200, 100), x would
    // reach 400 and is turned to -200, while y stays 100.
    return glm::mix(aside, -aside, glm::greaterThan(glm::abs(end + aside), room));
}

void FlyingWorldTicket::Launch(Vec2 target, std::function<void()> onComplete) {
    Object& ticket = _ticket->Owner();
    const Vec2 end = SwitchToRectTransform(target, Owner());
    const float angle = _needs->random.Range("SpentTicket", 0, 2 * std::numbers::pi_v<float>);
    _ticket->SetAnchoredPosition(end + OnScreen(end, _circleSpread * GetDirection(angle)));
    ticket.SetLocalScale(Vec3(_startScale));
    ticket.SetLocalRotation(Turned({0, 0, RandomInside(_needs->random, "SpentTicket", _tilt)}));

    Glitter& light = *_needs->mPool.Get(_glitter, {.parent = Owner().Parent()}).Owner().Find<Glitter>();
    light.Owner().SetPlaceAmongSiblings(Owner().PlaceAmongSiblings());
    light.Follow(*_ticket);

    _needs->tweens.Turn(ticket, {1, 0, 0, 0}, _flyTime);
    _needs->tweens.Scale(ticket, Vec3(_targetScale), _upscaleTime).With(_upscaleEase);
    // Delayed so that it ends with the flight: with 1 second of flight and 0.3 of shrinking it
    // begins at 0.7.
    _needs->tweens.Scale(ticket, Vec3(_endScale), _downscaleTime).With(_downscaleEase).After(_flyTime - _downscaleTime);
    MoveTo(_needs->tweens, *_ticket, end, _flyTime)
        .With(_flyEase)
        .Then([this, &light, onComplete = std::move(onComplete)] {
            // The spray needs the ticket's place at landing, so the return to the pool comes last,
            // after onComplete too.
            light.Spray(_ticket->MiddleOnScreen(), 7, 300, {20, 200});
            light.FadeAway();
            onComplete();
            ReturnToPool();
        });
}
