/*
 * Places a popup with its chosen pivot on the align point, then shifts the pivot by whatever would
 * stick out of the border.
 */
#include "ui/elements/CustomUIAligner.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Rect.h"
#include "ui/base/BaseUI.h"
#include "ui/elements/IUIAlignable.h"

static const ContentKind<CustomUIAligner> customUIAlignerKind;

void CustomUIAligner::Align(IUIAlignable& popup, const Rect* border) const {
    const auto onCanvas = [this](Vec2 onScreen) { return _needs->baseUI.GetUIPositionCentred(Vec3(onScreen, 0)); };
    const Vec2 half = _needs->baseUI.ScaledRectSize() * 0.5f;
    const Vec2 low = border ? onCanvas(border->Corners()[0]) : -half;
    const Vec2 high = border ? onCanvas(border->Corners()[2]) : half;
    const Vec2 point = onCanvas(_alignPoint->MiddleOnScreen());

    Rect& all = popup.ExtendedRect();
    const Vec2 size = all.Size(), wanted = _targetPivot - _targetAnchoredPos / size;
    // In shares of the size: a window 200 wide with pivot 0.5, only 60 from the low edge, lacks
    // 40, so the pivot drops by 0.2.
    const Vec2 tooLow = glm::max(size * wanted - (point - low), Vec2(0)) / size;
    const Vec2 tooHigh = glm::max(size * (1.f - wanted) - (high - point), Vec2(0)) / size;
    const Vec2 fitting = wanted - tooLow + tooHigh;
    const Vec2 pivot = _clampPivot ? glm::clamp(fitting, 0.f, 1.f) : fitting;
    all.SetPivot(pivot);
    all.SetAnchoredPosition(Vec2(0));
    // Makes up for the clamping, so the window lies where the unclamped pivot would put it.
    popup.MainRect().SetAnchoredPosition(point + size * (pivot - fitting));
}
