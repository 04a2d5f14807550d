#include "engine/widgets/Rect.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/LayoutGroup.h"

static const PictureKind<Rect> rectKind;

void Rect::Enable() {
    Place();
    LayoutGroup::Changed(Owner());
}
void Rect::Disable() { LayoutGroup::Changed(Owner()); }

const Rect* Rect::ParentRect() const {
    const Object* parent = Owner().Parent();
    return parent ? parent->Find<Rect>() : nullptr;
}

Vec2 Rect::Size() const {
    const Rect* parent = _anchors.Stretch() ? ParentRect() : nullptr;
    return parent ? _size + (_anchors.high - _anchors.low) * parent->Size() : _size;
}

void Rect::SetAnchoredPosition(Vec2 position) {
    if (position == _position) return;
    _position = position;
    Place();
    LayoutGroup::Changed(Owner());
}

void Rect::SetSize(Vec2 size) {
    const Vec2 change = size - Size();
    if (change == Vec2(0)) return;
    _size += change;
    PlaceBelow();
    LayoutGroup::Changed(Owner());
}

void Rect::SetPivot(Vec2 pivot) {
    if (_pivot == pivot) return;
    _pivot = pivot;
    Place();
    PlaceBelow();
    LayoutGroup::Changed(Owner());
}

void Rect::SetAnchors(const Anchors& anchors) {
    if (_anchors == anchors) return;
    _anchors = anchors;
    Place();
    PlaceBelow();
    LayoutGroup::Changed(Owner());
}

void Rect::Place() {
    const Rect* parent = ParentRect();
    if (!parent) return; // a canvas, which places itself
    const Vec2 hangsAt = glm::mix(_anchors.low, _anchors.high, Pivot());
    const Vec2 place = parent->Low() + parent->Size() * hangsAt + _position;
    const Vec3 before = Owner().LocalPosition();
    if (Vec2(before) != place) Owner().SetLocalPosition({place, before.z});
}

void Rect::PlaceBelow() const {
    LayoutGroup::Resized(Owner());
    for (const auto& child : Owner().Children()) {
        Rect* rect = child->Find<Rect>();
        if (!rect) continue;
        rect->Place();
        if (rect->_anchors.Stretch()) rect->PlaceBelow();
    }
}

std::array<Vec2, 4> Rect::Corners() const {
    const Vec2 low = Low(), high = low + Size();
    const auto onScreen = [&](float x, float y) { return Vec2(Owner().ToWorld({x, y, 0})); };
    return {onScreen(low.x, low.y), onScreen(low.x, high.y), onScreen(high.x, high.y), onScreen(high.x, low.y)};
}

Vec2 Rect::MiddleOnScreen() const { return Vec2(Owner().ToWorld(Vec3(Middle(), 0))); }

bool Rect::Contains(Vec2 onScreen, Vec2 leastSize) const {
    const Mat4& world = Owner().World();
    const glm::mat2 toScreen{Vec2(world[0]), Vec2(world[1])};
    if (glm::determinant(toScreen) == 0) return false; // shrunk to nothing
    const Vec2 local = glm::inverse(toScreen) * (onScreen - Vec2(world[3]));
    const Vec2 away = glm::abs(local - Middle()), half = glm::max(Size(), leastSize) * 0.5f;
    return away.x <= half.x && away.y <= half.y;
}
