#pragma once
#include <algorithm>

#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"

// Where a list has to be scrolled to show a point of its content in the middle, as far as it goes. The point counts
// from the lower left corner of the content, in its units. To show a widget there, ScrollView::MoveTo does it.
inline float CalculateFocusedScrollPosition(const ScrollView& scroll, Vec2 focusPoint) {
    const int along = scroll._isHorizontal ? 0 : 1;
    const float room = scroll.Owner().Find<Rect>()->Size()[along], scale = scroll._content->Owner().LocalScale()[along];
    const float range = scroll._content->Size()[along] * scale - room;
    if (range <= 0) return scroll.NormalizedPosition();
    return std::clamp((focusPoint[along] * scale - room / 2) / range, 0.f, 1.f);
}
inline void FocusAtPoint(ScrollView& scroll, Vec2 focusPoint) {
    scroll.SetNormalizedPosition(CalculateFocusedScrollPosition(scroll, focusPoint));
}
