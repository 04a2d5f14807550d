#pragma once
#include <functional>
#include <string>

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Label;
class Object;
class Rect;
class Screen;
class Tweens;

// What the runner says while a lesson leads the player. The bubble follows him.
class MetaBubbleController : public Component {
public:
    static constexpr double Always = 0; // until something else is said

    Ref<Rect> _bubbleRect;
    Ref<Label> _bubbleTMP;
    Ref<Object> _tail;   // to the runner; not in a wide window, where the bubble stands beside him:
    Vec2 _wideOffset{0}; // units

    void ShowBubble(const std::string& term, std::function<Vec2()> getPlaceOnScreen, double delay,
                    double duration); // in seconds
    void HideBubble();

    void Update() override;
    void Disable() override;

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
        const Screen& screen;
    };
    Given<Needs> _needs;
    std::function<Vec2()> _getPlaceOnScreen; // none: he says nothing
    Tween _showSeq;
};
BOOST_DESCRIBE_STRUCT(MetaBubbleController, (), (_bubbleRect, _bubbleTMP, _tail, _wideOffset))
