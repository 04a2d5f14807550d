#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"

class BaseUI;
class IUIAlignable;
class Rect;

// Places a small window beside something, and keeps it inside the border.
class CustomUIAligner : public Component {
public:
    Ref<Rect> _alignPoint;
    Vec2 _targetPivot{0.5f, 0}; // the point of the window that lies there, if there is room
    Vec2 _targetAnchoredPos{0}; // units away from it
    bool _clampPivot = true;

    void Align(IUIAlignable& popup, const Rect* border = nullptr) const; // none: the screen

private:
    friend Container;
    struct Needs {
        const BaseUI& baseUI;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(CustomUIAligner, (), (_alignPoint, _targetPivot, _targetAnchoredPos, _clampPivot))
