/*
 * Sets the widget's width from its parent's in every step, rounded down to whole columns.
 */
#include "ui/elements/WholeColumns.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"

static const ContentKind<WholeColumns> wholeColumnsKind;

void WholeColumns::Fit() const {
    const float room = Owner().Parent()->Find<Rect>()->Size().x - _margins, step = _column + _gap;
    // The last column needs no gap after it: with columns of 100, gaps of 10 and room for 330, 340
    // / 110 gives 3. Even a narrower parent gets one.
    const int columns = std::clamp(static_cast<int>((room + _gap) / step), 1, _most);
    Owner().Find<Rect>()->SetWidth(static_cast<float>(columns) * step - _gap + _margins);
}
