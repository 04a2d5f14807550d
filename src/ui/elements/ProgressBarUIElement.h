#pragma once
#include <boost/describe.hpp>
#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/widgets/drawing/Tone.h"

class Panel;
class Tweens;

// A progress bar that rises smoothly and falls at once.
class ProgressBarUIElement : public Component {
public:
    Ref<Panel> _filling;
    float _fillDuration = 1;         // seconds from empty to full
    bool _useColorFilling = false;   // its colour tells how full it is:
    std::vector<Gradient> _gradient; // these, from empty to full, each fading into the next

    void LateUpdate() override { ShowColor(); } // also of a bar that somebody else fills

    void Fill(float startVal, float endVal, std::function<void()> callback = {});
    float FillTo(float endValue); // from where it is; gives the seconds that it takes
    void SetFill(float value);
    float CurrentFill() const;

protected:
    virtual void OnUpdate() {}

private:
    void ShowColor() const;

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(ProgressBarUIElement, (), (_filling, _fillDuration, _useColorFilling, _gradient))
