/*
 * Lays cards out in cells, row by row from the upper left. The first pass gives each card its size
 * and a place counted downwards; the second turns places into positions counted upwards, once the
 * number of cells, and so the height, is known.
 */
#include "outfits/cards/PieceGrid.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "outfits/cards/UIOutfitsBlueprintCard.h"

static const PictureKind<PieceGrid> pieceGridKind;

static bool IsPlan(const Rect* card) { return card->Owner().Find<UIOutfitsBlueprintCard>(); }

Vec2 PieceGrid::Arrange(const std::vector<Rect*>& items, Vec2 room) {
    static constexpr int PlansInCell = 4;
    const bool areMany = std::ranges::count_if(items, &IsPlan) >= PlansInCell;
    // With cells of 100 and gaps of 10 a small card is 45 wide, as 45 + 10 + 45 fill the cell.
    const Vec2 step = _cell + _gap, small = (_cell - _gap.x) * 0.5f;
    const float page = Owner().Parent()->Find<Rect>()->Size().x;
    // The last column has no gap after it, so one is added: a page of 320 holds (320 + 10) / 110 =
    // 3.
    const int columns = std::max(static_cast<int>((page + _gap.x) / step.x), 1);
    std::vector<Vec2> places; // of their upper left corners, from the top
    int cells = 0, plans = PlansInCell;
    for (Rect* item : items) {
        const bool isSmall = areMany && IsPlan(item);
        // A big card leaves plans at 4, so a plan after it opens a new cell.
        if (!isSmall || plans == PlansInCell) ++cells, plans = 0;
        const Vec2 cell = Vec2((cells - 1) % columns, (cells - 1) / columns) * step;
        places.push_back(cell + Vec2(plans % 2, plans / 2) * (small + _gap.x));
        plans = isSmall ? plans + 1 : PlansInCell;
        item->SetSize(isSmall ? small : _cell);
    }
    if (cells == 0) return Vec2(0);
    const Vec2 taken = Vec2(std::min(columns, cells), (cells + columns - 1) / columns) * step - _gap;
    const Vec2 corner = (room - taken) * _align + Vec2(0, taken.y);
    for (std::size_t i = 0; i < items.size(); ++i)
        Put(*items[i], corner + Vec2(places[i].x, -places[i].y - items[i]->Size().y));
    return taken;
}
