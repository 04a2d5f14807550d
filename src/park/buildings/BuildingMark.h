#pragma once
#include <boost/describe.hpp>
#include <string>

#include "engine/motion/Tween.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Label;
class Tweens;

// Hangs over a building: there is enough money for it.
class BuildingMark : public Component {
public:
    Ref<Label> _cost;  // none: it only points
    Ref<Object> _free; // shows in place of a price of 0

    void SetCost(const std::string& text);
    void Show();
    void Hide();
    void Place(Vec2 onCanvas, float scale);
    void TakeTouches(bool on); // where the finger hits nothing of its building
    Signal<>& Tapped() const;

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Tween _moving;
    float _scale = 1;
};
BOOST_DESCRIBE_STRUCT(BuildingMark, (), (_cost, _free))
