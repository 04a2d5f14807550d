#include "engine/widgets/LayoutGroup.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/FillsRow.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/StaysBelow.h"

static const PictureKind<Row> rowKind;
static const PictureKind<Column> columnKind;
static const PictureKind<Columns> columnsKind;
static const PictureKind<StaysBelow> staysBelowKind;
static const PictureKind<FillsRow> fillsRowKind;
static const PictureKind<Grid> gridKind;

void LayoutGroup::Changed(const Object& item) {
    if (const Object* parent = item.Parent()) Resized(*parent);
}

void LayoutGroup::Resized(const Object& owner) {
    const auto* rect = owner.Find<Rect>();
    if (rect && rect->arranging) rect->arranging->_isOld = true;
}

void LayoutGroup::Enable() {
    _isOld = true;
    Owner().Find<Rect>()->arranging = this;
    _outer = Owner().Parent()->FindAbove<LayoutGroup>();
    if (_outer) _outer->_inner.push_back(this);
}

void LayoutGroup::Disable() {
    Owner().Find<Rect>()->arranging = nullptr;
    if (_outer) std::erase(_outer->_inner, this);
}

void LayoutGroup::LateUpdate() {
    if (!_outer) RebuildWhatChanged();
}

void LayoutGroup::Settle(const Scene& scene) {
    static constexpr int MostRounds = 4; // what one arranges may change what another needs
    const auto& all = scene.All<LayoutGroup>();
    for (int round = 0; round < MostRounds; ++round) {
        if (std::ranges::none_of(all, [](const LayoutGroup* group) { return group->_isOld; })) return;
        for (LayoutGroup* group : all) group->LateUpdate();
    }
}

// What is below it comes first: its size may follow.
void LayoutGroup::RebuildWhatChanged() {
    for (LayoutGroup* group : _inner) group->RebuildWhatChanged();
    if (_isOld || HasOtherChildren()) ArrangeItems();
}

bool LayoutGroup::HasOtherChildren() const {
    return !std::ranges::equal(_children, Owner().Children(), {}, {}, [](const auto& child) { return child.get(); });
}

std::vector<Rect*> LayoutGroup::Items() const {
    std::vector<Rect*> items;
    for (const auto& child : Owner().Children()) {
        auto* rect = child->IsActiveItself() && !child->IsGoing() ? child->Find<Rect>() : nullptr;
        if (rect) items.push_back(rect);
    }
    return items;
}

void LayoutGroup::Rebuild() {
    for (LayoutGroup* group : _inner) group->Rebuild();
    ArrangeItems();
}

// Whatever moves while it is arranged makes the group old again: it settles within a few steps.
void LayoutGroup::ArrangeItems() {
    _isOld = false;
    _children.clear();
    for (const auto& child : Owner().Children()) _children.push_back(child.get());
    const std::vector<Rect*> items = Items();
    for (Rect* item : items) {
        const Vec2 size = item->Size();
        item->SetAnchors({}); // placed from the middle
        item->SetSize(size);
        if (const auto* label = item->Owner().Find<Label>(); label && label->_fitsText)
            item->SetSize(label->_wraps ? Vec2(size.x, label->PreferredSize().y)
                                        : Vec2(label->PreferredWidth(), size.y));
    }
    auto* rect = Owner().Find<Rect>();
    const Vec2 padding(_padding.x + _padding.z, _padding.y + _padding.w);
    const Vec2 taken = Arrange(items, rect->Size() - padding) + padding;
    if (!_fitsContent || taken == rect->Size()) return;
    rect->SetSize(taken);
    Arrange(items, taken - padding);
}

void LayoutGroup::Put(Rect& item, Vec2 low) const {
    const Vec2 fromMiddle = Vec2(_padding) + low - Owner().Find<Rect>()->Size() * 0.5f;
    item.SetAnchoredPosition(fromMiddle + item.Pivot() * item.Size());
}

Vec2 Row::Arrange(const std::vector<Rect*>& items, Vec2 room) {
    Vec2 taken(items.empty() ? 0 : _gap.x * static_cast<float>(items.size() - 1), 0);
    for (const Rect* item : items) taken = {taken.x + item->Size().x, std::max(taken.y, item->Size().y)};
    for (Rect* item : items) {
        const float excess = taken.x - room.x;
        const auto* label = item->Owner().Find<Label>();
        if (_fitsContent || excess <= 0 || !label || !label->_fitsText) continue;
        const float width = std::max(item->Size().x - excess, 1.f);
        taken.x -= item->Size().x - width;
        item->SetWidth(width);
    }
    float x = (room.x - taken.x) * _align.x;
    for (Rect* item : items) {
        Put(*item, {x, (room.y - item->Size().y) * _align.y});
        x += item->Size().x + _gap.x;
    }
    return taken;
}

Vec2 Column::Arrange(const std::vector<Rect*>& items, Vec2 room) {
    Vec2 taken(0, items.empty() ? 0 : _gap.y * static_cast<float>(items.size() - 1));
    for (const Rect* item : items) taken = {std::max(taken.x, item->Size().x), taken.y + item->Size().y};
    float top = taken.y + (room.y - taken.y) * _align.y;
    for (Rect* item : items) {
        Put(*item, {(room.x - item->Size().x) * _align.x, top - item->Size().y});
        top -= item->Size().y + _gap.y;
    }
    return taken;
}

Vec2 Columns::Arrange(const std::vector<Rect*>& items, Vec2 room) {
    const float step = _width + _gap.x;
    const int most = std::max(static_cast<int>((room.x + _gap.x) / step), 1);
    std::vector<float> lengths(static_cast<std::size_t>(most), 0);
    std::vector<Vec2> places; // of their upper left corners, from the top
    auto column = lengths.begin();
    for (Rect* item : items) {
        if (!item->Owner().Find<StaysBelow>()) column = std::ranges::min_element(lengths);
        places.emplace_back(static_cast<float>(column - lengths.begin()) * step, *column);
        auto end = std::next(column);
        if (item->Owner().Find<FillsRow>()) {
            end = std::find_if(end, lengths.end(), [column](float length) { return length > *column; });
            item->SetWidth(static_cast<float>(end - column) * step - _gap.x);
        }
        std::fill(column, end, *column + item->Size().y + _gap.y);
    }
    const Vec2 taken(static_cast<float>(most) * step - _gap.x, std::max(std::ranges::max(lengths) - _gap.y, 0.f));
    const Vec2 corner = (room - taken) * _align + Vec2(0, taken.y);
    for (std::size_t i = 0; i < items.size(); ++i)
        Put(*items[i], corner + Vec2(places[i].x, -places[i].y - items[i]->Size().y));
    return taken;
}

Vec2 Grid::Arrange(const std::vector<Rect*>& items, Vec2 room) {
    const int count = static_cast<int>(items.size());
    if (count == 0) return Vec2(0);
    const Vec2 step = _cell + _gap;
    const int columns = std::max(_columns > 0 ? _columns : static_cast<int>((room.x + _gap.x) / step.x), 1);
    const int rows = (count + columns - 1) / columns;
    const auto length = [&](int cells) { return static_cast<float>(cells) * step - _gap; };
    const float height = length(rows).y;
    for (int i = 0; i < count; ++i) {
        const int row = i / columns, inRow = std::min(columns, count - row * columns);
        const float left = (room.x - length(inRow).x) * _align.x + static_cast<float>(i % columns) * step.x;
        const float top = height + (room.y - height) * _align.y - static_cast<float>(row) * step.y;
        Rect& item = *items[static_cast<std::size_t>(i)];
        item.SetSize(_cell);
        Put(item, {left, top - _cell.y});
    }
    return {length(std::min(columns, count)).x, height};
}
