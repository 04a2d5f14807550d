#include "park/reception/Turnstile.h"

#include <algorithm>

#include "core/systems/Infos.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "park/characters/CharacterInfo.h"

static const ContentKind<Turnstile> turnstileKind;

static constexpr double Glance = 0.15, Patience = 0.9; // seconds
static constexpr float Reach = 1.25;                   // units from the middle of the way

Task<> Turnstile::Watch() {
    auto& animator = *Owner().Find<Animator>();
    for (double alone = 0;; alone += Glance) {
        co_await Seconds{Glance};
        const bool isOpen = animator.State() == "Open";
        if (IsSomebodyNear()) {
            alone = 0;
            if (!isOpen) animator.Play("Open");
        } else if (isOpen && alone > Patience) {
            animator.Play("Close");
        }
    }
}

bool Turnstile::IsSomebodyNear() const {
    const Vec3 middle = Owner().ToWorld({0.55f, 0, 0});
    return std::ranges::any_of(_needs->infos.OfType<CharacterInfo>(), [&](const CharacterInfo* person) {
        return FlatDistance(person->Owner().Position(), middle) < Reach;
    });
}
