#include "ui/elements/PopupAlignmentSetter.h"

#include <algorithm>

#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"

void PopupAlignmentSetter::SetAlignment(Alignment alignment) {
    switch (alignment) {
        case Alignment::TopCenter:
            Align(0), Stack(1);
            break;
        case Alignment::BottomCenter:
            Align(0), Stack(-1);
            break;
        case Alignment::TopLeft:
            Align(-1), Stack(1);
            break;
        case Alignment::BottomLeft:
            Align(-1), Stack(-1);
            break;
        case Alignment::TopRight:
            Align(1), Stack(1);
            break;
        case Alignment::BottomRight:
            Align(1), Stack(-1);
            break;
    }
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
