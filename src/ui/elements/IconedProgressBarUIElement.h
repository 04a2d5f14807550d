#pragma once
#include "engine/widgets/Rect.h"
#include "ui/elements/ProgressBarUIElement.h"

// A bar with something that rides on the edge of its filling.
class IconedProgressBarUIElement : public ProgressBarUIElement {
public:
    Ref<Rect> _iconRect; // hangs at the left end of the root
    Ref<Rect> _rootRect;
    float _offset = 0; // units that it keeps from both ends

private:
    void OnUpdate() override {
        const float way = _rootRect->Size().x - 2 * _offset;
        _iconRect->SetAnchoredPosition({_offset + CurrentFill() * way, _iconRect->AnchoredPosition().y});
    }
};
BOOST_DESCRIBE_STRUCT(IconedProgressBarUIElement, (ProgressBarUIElement), (_iconRect, _rootRect, _offset))
