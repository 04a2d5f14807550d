#pragma once
#include "engine/widgets/LayoutGroup.h"

// Layout of clothes' cards: in rows of cells of one size, as long as the page is wide. From four plans on they are
// small, and four share a cell.
class PieceGrid : public LayoutGroup {
public:
    Vec2 _cell{100};

private:
    Vec2 Arrange(const std::vector<Rect*>& items, Vec2 room) override;
};
BOOST_DESCRIBE_STRUCT(PieceGrid, (LayoutGroup), (_cell))
