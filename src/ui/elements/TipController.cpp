/*
 * Measures what is to be explained as a box in canvas units, and puts a pooled tip on the side of
 * it that covers fewer counters. ShowTip and ShowAt each make such a box and end in Show, which
 * hands the tip a function from its size to its place. PlaceFor does that work, with Covered to
 * rate the two candidates.
 */
#include "ui/elements/TipController.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "core/texts/RichText.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Rect.h"
#include "ui/base/BaseUI.h"
#include "ui/base/SpammedTip.h"
#include "ui/elements/CoversPark.h"

static const ContentKind<TipController> tipControllerKind;

void TipController::ShowTip(const ITipOwner& owner, bool wrap, TipDirection direction) const {
    static constexpr std::size_t LineLength = 20; // letters
    Show(BoxOf(owner.SpawnPoint()), owner.Alignment(), wrap ? WrapString(owner.Label(), LineLength) : owner.Label(),
         direction);
}

// A place at y 100 gives a box from 52 to 148, so a tip 80 high would have its middle at 148 + 16
// + 40 = 204.
void TipController::ShowAt(Vec2 place, std::string words) const {
    static constexpr Vec2 Finger(0, 48); // what it hides, up and down
    Show({place - Finger, place + Finger}, ITipOwner::TipAlignment::Center, std::move(words), TipDirection::Up);
}

void TipController::Show(const Box& explained, ITipOwner::TipAlignment alignment, std::string words,
                         TipDirection direction) const {
    SpammedTip::PutAwayAll(In()); // one at a time can be read
    SpammedTip& tip = _needs->mPool.Get(_tip, {.parent = &_parent->Owner(), .localScale = Vec3(1)});
    const Vec2 flight = SpammedTip::GetDir(direction) * tip._flightHeight;
    // The function holds a copy of the box, though that is a reference here, so it may run after
    // Show has returned, as long as this controller lives.
    tip.Show([=, this](Vec2 size) { return PlaceFor(size, explained, alignment, direction) - flight; },
             std::move(words), direction);
}

Vec2 TipController::PlaceFor(Vec2 size, const Box& explained, ITipOwner::TipAlignment alignment,
                             TipDirection direction) const {
    static constexpr float Gap = 16, Edge = 24; // units
    // How far the tip's middle may be from the canvas's: 500 - 150 - 24 = 326 for a tip 300 wide
    // on a canvas of 1000. A tip too big for the canvas gets 0, since clamp needs its bounds in
    // order.
    const Vec2 half = size / 2.f, room = glm::max(_needs->baseUI.ScaledRectSize() / 2.f - half - Edge, Vec2(0));
    float x = (explained.low.x + explained.high.x) / 2;
    if (alignment == ITipOwner::TipAlignment::Right) x = explained.high.x - half.x;
    if (alignment == ITipOwner::TipAlignment::Left) x = explained.low.x + half.x;
    x = std::clamp(x, -room.x, room.x);

    Vec2 above(x, explained.high.y + Gap + half.y), below(x, explained.low.y - Gap - half.y);
    // From here on "above" holds the side that was asked for, and the strict comparison keeps it
    // on a tie.
    if (direction == TipDirection::Down) std::swap(above, below);
    Vec2 place = Covered(below, size) < Covered(above, size) ? below : above;
    if (place.y > 0) // among the counters at the upper edge there is room below them
        for (const Box& counter : CountersUnder(place, size)) place.y = std::min(place.y, counter.low.y - Gap - half.y);
    // The edge has the last word, even where a counter has just pushed the tip down.
    return {place.x, std::clamp(place.y, -room.y, room.y)};
}

// How much is against this place: worst is the screen's edge, then counters that would lie below the tip.
std::size_t TipController::Covered(Vec2 middle, Vec2 size) const {
    const Vec2 edge = _needs->baseUI.ScaledRectSize() / 2.f;
    // One more than there are counters, so a place over the edge loses to one inside it.
    if (glm::any(glm::greaterThan(glm::abs(middle) + size / 2.f, edge))) return Counters().size() + 1;
    return CountersUnder(middle, size).size();
}

std::vector<CoversPark*> TipController::Counters() const {
    return _parent->Owner().Parent()->FindAllBelow<CoversPark>();
}

std::vector<TipController::Box> TipController::CountersUnder(Vec2 middle, Vec2 size) const {
    const Vec2 low = middle - size / 2.f, high = middle + size / 2.f;
    std::vector<Box> under;
    for (const CoversPark* counter : Counters()) {
        // What stands inside a tip is no obstacle to tips.
        if (!counter->IsActive() || counter->Owner().FindAbove<SpammedTip>()) continue;
        const Box taken = BoxOf(*counter->Owner().Find<Rect>());
        // Boxes that only touch don't overlap.
        if (glm::all(glm::lessThan(low, taken.high)) && glm::all(glm::lessThan(taken.low, high)))
            under.push_back(taken);
    }
    return under;
}

TipController::Box TipController::BoxOf(const Rect& widget) const {
    const auto corners = widget.Corners();
    const Vec2 one = _needs->baseUI.GetUIPositionCentred(Vec3(corners[0], 0));
    const Vec2 other = _needs->baseUI.GetUIPositionCentred(Vec3(corners[2], 0));
    return {glm::min(one, other), glm::max(one, other)};
}

void TipController::OnClosed() const { _needs->mPool.FreeAll(*_tip.it); }
