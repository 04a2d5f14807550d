/*
 * Switches a widget between its own layout and a wide one whenever the window's size changes.
 * Construct copies the widget's own values into the subscriptions, so it has to run before
 * anything else alters them.
 */
#include "ui/elements/WidePlace.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Rect.h"
#include "engine/world/Screen.h"

static const ContentKind<WidePlace> widePlaceKind;

// A window 1000 high is wide from 1250 on.
bool WidePlace::IsWide(Vec2 window) { return window.x >= window.y * 1.25f; }

bool WidePlace::IsInUse() const { return IsWide(_needs->screen.Size.Get()); }

void WidePlace::Construct() {
    Rect& rect = *Owner().Find<Rect>();
    const auto place = [this, &rect, anchors = rect.GetAnchors(), position = rect.AnchoredPosition(),
                        size = rect._size](Vec2) {
        const bool isWide = IsInUse();
        rect.SetAnchors(isWide ? _anchors : anchors);
        rect.SetAnchoredPosition(isWide ? _position : position);
        // Replaces only the widget's own share of its size: at 500 in all with 100 of its own, a
        // new 200 makes 600.
        if (_size) rect.SetSize(rect.Size() - rect._size + (isWide ? *_size : size));
    };
    _lifetime.Add(_needs->screen.Size.Subscribe(place));
    if (!_columns) return;
    Grid& grid = *Owner().Find<Grid>();
    _lifetime.Add(_needs->screen.Size.Subscribe([this, &grid, columns = grid._columns](Vec2) {
        grid._columns = IsInUse() ? *_columns : columns;
        if (IsActive()) grid.Rebuild();
    }));
}
