#include "ui/elements/PopupAlignmentSetter.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"

static const ContentKind<PopupAlignmentSetter> popupAlignmentSetterKind;

void PopupAlignmentSetter::SetAlignment(Alignment alignment) {
    using enum Alignment;
    const bool isTop = alignment == TopLeft || alignment == TopCenter || alignment == TopRight;
    const bool isLeft = alignment == TopLeft || alignment == BottomLeft;
    const bool isCentred = alignment == TopCenter || alignment == BottomCenter;
    PointAt((isCentred ? 0.f : isLeft ? -1.f : 1.f) * FarthestTail());
    Stack(isTop ? 1 : -1);
}

float PopupAlignmentSetter::FarthestTail() const {
    return _body->Size().x * 0.5f - _tailHorizontalOffset - _tail->Size().x * 0.5f;
}

void PopupAlignmentSetter::PointAt(float x) {
    const float width = _body->Size().x, farthest = std::abs(FarthestTail());
    x = std::clamp(x, -farthest, farthest);
    _tail->SetAnchoredPosition({x, _tail->AnchoredPosition().y});
    _body->SetPivot({width > 0 ? std::clamp(x / width + 0.5f, 0.f, 1.f) : 0, _body->Pivot().y});
}

void PopupAlignmentSetter::Stack(float direction) {
    const float height = _body->Size().y, tail = _tail->Size().y;
    const float y = direction * (_tailVerticalOffset - height * 0.5f - tail * 0.5f);
    _tail->SetAnchoredPosition({_tail->AnchoredPosition().x, y});
    _tail->Owner().SetLocalRotation(Turned({0, 0, direction > 0 ? 0 : 180}));
    _body->SetPivot({_body->Pivot().x, (y - direction * tail * 0.5f) / height + 0.5f});
    for (std::size_t i = 0; i < _additionals.size(); ++i) {
        Rect& panel = *_additionals[i];
        const float away = static_cast<float>(i) * AdditionalInterval + height * 0.5f + _additionalOffset;
        panel.SetAnchoredPosition({panel.AnchoredPosition().x, (away + panel.Size().y * 0.5f) * direction});
    }
}
