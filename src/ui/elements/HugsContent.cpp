/*
 * Each LateUpdate works out the wanted height from the content: a window just enabled takes it at
 * once, one already seen moves there step by step.
 */
#include "ui/elements/HugsContent.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Rect.h"
#include "engine/world/Screen.h"
#include "ui/elements/WidePlace.h"

static const ContentKind<HugsContent> hugsContentKind;

static void MoveLowerEdge(Rect& rect, float height) {
    // With the pivot at 0.5, going from 400 to 300 moves the rect up by 50, and the upper edge
    // stays.
    const float lower = (rect.Size().y - height) * (1 - rect.Pivot().y);
    rect.SetHeight(height);
    rect.SetAnchoredPosition(rect.AnchoredPosition() + Vec2(0, lower));
}

void HugsContent::LateUpdate() {
    static constexpr float Speed = 9, Close = 1; // of the way in a second; units that nobody sees
    Rect& own = *Owner().Find<Rect>();
    // Taken once, before the first change of height, as it is the upper limit from then on.
    if (!_drawn) _drawn = {own.Size().y, own.AnchoredPosition()};
    if (_isNew) LayoutGroup::Settle(In()); // what it holds may be as new
    const bool isWide = _wide && WidePlace::IsWide(_needs->screen.Size.Get());
    const Vec2 limits = isWide ? *_wide : Vec2(_margins, _leastHeight);
    // The lower limit is capped by the drawn height, since clamp needs its limits in order.
    const float wanted = std::clamp(_content->Size().y + limits.x, std::min(limits.y, _drawn->height), _drawn->height);
    if (std::exchange(_isNew, false)) {
        own.SetHeight(wanted);
        own.SetAnchoredPosition(_drawn->place);
        return;
    }
    const float missing = wanted - own.Size().y;
    if (missing == 0) return;
    const float step = std::abs(missing) < Close ? missing : missing * Speed * Clock::UnscaledDeltaTime();
    MoveLowerEdge(own, own.Size().y + step);
}
