#include "ui/elements/TipController.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "core/texts/RichText.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "ui/base/BaseUI.h"
#include "ui/elements/ITipOwner.h"
#include "ui/elements/SpammedTip.h"

static const ContentKind<TipController> tipControllerKind;

// Beside the edge of the screen a tip moves inwards, to be read whole.
static float KeptInside(float x, float width, float screenWidth) {
    static constexpr float Margin = 24;
    const float room = std::max(0.f, (screenWidth - width) / 2 - Margin);
    return std::clamp(x, -room, room);
}

SpammedTip& TipController::Open(const ITipOwner& owner, bool wrap, TipDirection direction) const {
    static constexpr std::size_t LineLength = 20; // letters
    _needs->mPool.FreeAll(*_tip.it);              // one at a time can be read
    const Rect& point = owner.SpawnPoint();
    const Vec2 middle = _needs->baseUI.GetUIPositionCentred(Vec3(point.MiddleOnScreen(), 0));
    const float screenWidth = _parent->Size().x;
    const auto place = [=, alignment = owner.Alignment(), pointWidth = point.Size().x](float width) {
        const float overhang = std::max(0.f, (width - pointWidth) / 2);
        float x = middle.x;
        if (alignment == ITipOwner::TipAlignment::Right) x -= overhang;
        if (alignment == ITipOwner::TipAlignment::Left) x += overhang;
        return Vec2(KeptInside(x, width, screenWidth), middle.y);
    };
    SpammedTip& tip = _needs->mPool.Get(_tip, {.parent = &_parent->Owner(), .localScale = Vec3(1)});
    tip.Show(place, wrap ? WrapString(owner.Label(), LineLength) : owner.Label(), direction);
    return tip;
}

void TipController::OnClosed() const { _needs->mPool.FreeAll(*_tip.it); }
