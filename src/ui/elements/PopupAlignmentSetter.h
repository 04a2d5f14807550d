#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Component.h"

class Rect;

// Where a bubble lies, seen from what it speaks for.
enum class Alignment { TopCenter, BottomCenter, TopLeft, BottomLeft, TopRight, BottomRight };
BOOST_DESCRIBE_ENUM(Alignment, TopCenter, BottomCenter, TopLeft, BottomLeft, TopRight, BottomRight)

// Puts the tail of a bubble to one side of it, and the bubble's pivot to the tip of the tail: placing the bubble places
// the tip.
class PopupAlignmentSetter : public Component {
public:
    static constexpr float AdditionalInterval = 140; // units

    Ref<Rect> _body, _tail;              // the tail lies in the body
    std::vector<Ref<Rect>> _additionals; // stacked on the side without the tail
    float _tailHorizontalOffset = 0, _tailVerticalOffset = 0, _additionalOffset = 0; // units

    void SetAlignment(Alignment alignment);
    void PointAt(float x); // moves the tail so far from the middle of the body, if that is wide enough

private:
    float FarthestTail() const;
    void Stack(float direction); // 1: the bubble is above what it speaks for
};
BOOST_DESCRIBE_STRUCT(PopupAlignmentSetter, (),
                      (_body, _tail, _additionals, _tailHorizontalOffset, _tailVerticalOffset, _additionalOffset))
