#include "ui/elements/HugsContent.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"

static const ContentKind<HugsContent> hugsContentKind;

void HugsContent::LateUpdate() {
    static constexpr float Speed = 9, Close = 1; // of the way in a second; units that nobody sees
    Rect& own = *Owner().Find<Rect>();
    const float height = own.Size().y;
    if (!_most) _most = height;
    const float wanted = std::clamp(_content->Size().y + _around, std::min(_least, *_most), *_most);
    const float missing = wanted - height;
    if (missing == 0) return;
    const bool isThere = std::exchange(_isNew, false) || std::abs(missing) < Close;
    own.SetHeight(isThere ? wanted : height + missing * Speed * Clock::UnscaledDeltaTime());
}
