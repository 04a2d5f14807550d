#pragma once
#include "engine/content/Read.h"

// Where in its parent a widget hangs, as parts of the parent's width and height: 0, 0 is the lower left corner. Between
// two different anchors it stretches. Content names the usual ones: "Top", "BottomLeft", "Fill", and "TopEdge", which
// stretches along the top.
struct Anchors {
    Vec2 low{0.5f}, high{0.5f};
    bool Stretch() const { return low != high; }
    bool operator==(const Anchors&) const = default;
};
void Read(const json::value& value, Anchors& out, Reading&, const Place& at); // or [x, y], or [left, low, right, high]
