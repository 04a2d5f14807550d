#pragma once
#include <array>
#include <boost/describe.hpp>
#include <optional>

#include "engine/scene/Component.h"
#include "engine/widgets/Anchors.h"

class LayoutGroup;

// The place and size of a widget in its parent, in units of the canvas, x to the right and y up. It keeps its object
// where that says, so that the object's world position is the place of the pivot on the screen, in pixels.
class Rect final : public Component {
public:
    Anchors _anchors;
    std::optional<Vec2> _pivot; // the point of it that _position places and that it grows and turns round, as parts of
                                // its size; without one, the middle of its anchors
    Vec2 _position{0};          // from the anchors
    Vec2 _size{0};              // on top of what lies between the anchors

    void Construct() { Place(); }
    static constexpr auto Inject = &Rect::Construct;
    void Enable() override;
    void Disable() override;

    Vec2 AnchoredPosition() const { return _position; }
    void SetAnchoredPosition(Vec2 position);
    Vec2 Size() const; // with what lies between its anchors
    void SetSize(Vec2 size);
    void SetWidth(float width) { SetSize({width, Size().y}); }
    void SetHeight(float height) { SetSize({Size().x, height}); }
    Vec2 Pivot() const { return _pivot.value_or((_anchors.low + _anchors.high) * 0.5f); }
    void SetPivot(Vec2 pivot);
    const Anchors& GetAnchors() const { return _anchors; }
    void SetAnchors(const Anchors& anchors);

    // In the coordinates of its object, where the pivot is 0, 0.
    Vec2 Low() const { return -Pivot() * Size(); }
    Vec2 Middle() const { return (0.5f - Pivot()) * Size(); }

    // On the screen, in pixels from its lower left corner; the corners run from the lower left one clockwise.
    std::array<Vec2, 4> Corners() const;
    Vec2 MiddleOnScreen() const;
    bool Contains(Vec2 onScreen, Vec2 leastSize = Vec2(0)) const;

    LayoutGroup* arranging = nullptr; // what is on it, while that is active

private:
    const Rect* ParentRect() const;
    void Place();
    void PlaceBelow() const;
};
BOOST_DESCRIBE_STRUCT(Rect, (), (_anchors, _pivot, _position, _size))
