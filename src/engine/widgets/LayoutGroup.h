#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Rect;

// Layout: arranges active children of its object, in their order, at the end of each step in which something about them
// changed, before the player sees them, and whenever somebody needs it at once. Who changes its settings calls Rebuild.
class LayoutGroup : public Component {
public:
    using ListedAs = LayoutGroup;

    Vec4 _padding{0}; // left, lower, right, upper
    Vec2 _gap{0};
    Vec2 _align{0.5f};         // of the whole in its room: 0, 1 is the upper left corner
    bool _fitsContent = false; // its own size follows

    void Rebuild();                           // at once, with all active groups below
    static void Changed(const Object& item);  // the group that arranges it, if there is one, does so anew
    static void Resized(const Object& owner); // likewise the group on it
    static void Settle(const Scene& scene);   // all that changed since, before somebody looks
    void Enable() override;
    void LateUpdate() override;
    void Disable() override;

protected:
    // Places them with Put, and gives the size that they take together.
    virtual Vec2 Arrange(const std::vector<Rect*>& items, Vec2 room) = 0;
    void Put(Rect& item, Vec2 low) const; // its lower left corner, from that of the room

private:
    void RebuildWhatChanged();
    void ArrangeItems();
    std::vector<Rect*> Items() const;
    bool HasOtherChildren() const;

    Ref<LayoutGroup> _outer; // arranges this one too
    std::vector<LayoutGroup*> _inner;
    std::vector<const Object*> _children; // when they were arranged
    bool _isOld = true;
};
BOOST_DESCRIBE_STRUCT(LayoutGroup, (), (_padding, _gap, _align, _fitsContent))

// Side by side, from left to right. Labels that fit their texts give way when there is not enough room.
class Row : public LayoutGroup {
    Vec2 Arrange(const std::vector<Rect*>& items, Vec2 room) override;
};
BOOST_DESCRIBE_STRUCT(Row, (LayoutGroup), ())

// One below the other.
class Column : public LayoutGroup {
    Vec2 Arrange(const std::vector<Rect*>& items, Vec2 room) override;
};
BOOST_DESCRIBE_STRUCT(Column, (LayoutGroup), ())

// In as many columns as there is room for. Each next one comes below what is shortest by then, the first ones at the
// top.
class Columns : public LayoutGroup {
public:
    float _width = 100; // of a column, in units

private:
    Vec2 Arrange(const std::vector<Rect*>& items, Vec2 room) override;
};
BOOST_DESCRIBE_STRUCT(Columns, (LayoutGroup), (_width))

// In rows of cells of one size; each row is aligned by itself.
class Grid : public LayoutGroup {
public:
    Vec2 _cell{100};
    int _columns = 0; // 0: as many as there is room for

private:
    Vec2 Arrange(const std::vector<Rect*>& items, Vec2 room) override;
};
BOOST_DESCRIBE_STRUCT(Grid, (LayoutGroup), (_cell, _columns))
