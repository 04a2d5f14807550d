#include "ui/elements/TipController.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "core/texts/RichText.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "ui/base/BaseUI.h"
#include "ui/base/Window.h"
#include "ui/elements/ITipOwner.h"
#include "ui/elements/SpammedTip.h"
#include "ui/elements/WindowHead.h"

static const ContentKind<TipController> tipControllerKind;
static const ContentKind<WindowHead> windowHeadKind;

// Beside the edge of the screen a tip moves inwards, to be read whole.
static float KeptInside(float x, float width, float screenWidth) {
    static constexpr float Margin = 24;
    const float room = std::max(0.f, (screenWidth - width) / 2 - Margin);
    return std::clamp(x, -room, room);
}

bool TipController::CoversHead(const SpammedTip& tip, const Rect& point) const {
    const auto* window = point.Owner().FindAbove<Window>();
    const auto* head = window ? window->Owner().FindBelow<WindowHead>() : nullptr;
    if (!head || !head->IsActive()) return false;
    const auto heightOf = [this](Vec2 onScreen) { return _needs->baseUI.GetUIPositionCentred(Vec3(onScreen, 0)).y; };
    const auto corners = head->Owner().Find<Rect>()->Corners();
    const float from = heightOf(point.MiddleOnScreen());
    return from < heightOf(corners[1]) && from + tip.Rise() > heightOf(corners[0]);
}

void TipController::ShowTip(const ITipOwner& owner, bool wrap, TipDirection direction) const {
    static constexpr std::size_t LineLength = 20; // letters
    _needs->mPool.FreeAll(*_tip.it);              // one at a time can be read
    const Rect& point = owner.SpawnPoint();
    Vec2 middle = _needs->baseUI.GetUIPositionCentred(Vec3(point.MiddleOnScreen(), 0));
    SpammedTip& tip = _needs->mPool.Get(_tip, {.parent = &_parent->Owner(), .localScale = Vec3(1)});
    if (direction == TipDirection::Up && CoversHead(tip, point)) {
        direction = TipDirection::Down;
        middle.y -= tip._rect->Size().y / 2; // off the words of what it belongs to
    }
    const float screenWidth = _parent->Size().x;
    const auto place = [=, alignment = owner.Alignment(), pointWidth = point.Size().x](float width) {
        const float overhang = std::max(0.f, (width - pointWidth) / 2);
        float x = middle.x;
        if (alignment == ITipOwner::TipAlignment::Right) x -= overhang;
        if (alignment == ITipOwner::TipAlignment::Left) x += overhang;
        return Vec2(KeptInside(x, width, screenWidth), middle.y);
    };
    tip.Show(place, wrap ? WrapString(owner.Label(), LineLength) : owner.Label(), direction);
}

void TipController::ShowAt(Vec2 place, std::string words) const {
    _needs->mPool.FreeAll(*_tip.it);
    const auto inside = [place, screenWidth = _parent->Size().x](float width) {
        return Vec2(KeptInside(place.x, width, screenWidth), place.y);
    };
    _needs->mPool.Get(_tip, {.parent = &_parent->Owner(), .localScale = Vec3(1)})
        .Show(inside, std::move(words), TipDirection::Up);
}

void TipController::OnClosed() const { _needs->mPool.FreeAll(*_tip.it); }
