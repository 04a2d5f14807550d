#include "monetisation/offers/PopIn.h"

#include "engine/motion/Tweens.h"

static constexpr double Shift = 0.08; // from one to the next, as a part of the time that one takes

Sequence PopInOneByOne(Tweens& tweens, const std::vector<Ref<Object>>& elements) {
    const Sequence all = tweens.InOrder();
    int shown = 0;
    for (const Ref<Object>& element : elements) {
        if (!element->IsActive()) continue;
        const Sequence popIn = tweens.InOrder();
        popIn.Append(tweens.Scale(*element, Vec3(1.1f), 0.16).From(Vec3(0.5f)).With(Ease::OutSine))
            .Append(tweens.Scale(*element, Vec3(0.95f), 0.16).With(Ease::InOutSine))
            .Append(tweens.Scale(*element, Vec3(1), 0.112).With(Ease::InOutSine));
        element->SetLocalScale(Vec3(0));
        all.Insert(popIn.Length() * Shift * shown++, popIn);
    }
    return all;
}
