#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

class Label;
class Panel;
class Tweens;

// A bar whose back runs ahead and whose front follows, so that a player sees how much is new.
class TwoSidedBar : public Component {
public:
    Ref<Panel> _filling, _fillingBack;
    Ref<Label> _progressLabel;
    float _fullFillingDur = 1.5f; // seconds from empty to full
    float _fillingDelay = 0.25f;  // of the front, for a whole bar
    BezierEase _fillingEase = BezierEase::InOutCubic;
    bool _useAnimationForReset = true; // fills up before it is empty again

    void SetProgress(int next, float target);
    void UpdateImmediate(int nextAmount, float maxAmount);
    void SetLabel(std::string text);
    void OnClosed() { ClearAnimations(); }
    Tween Fill(float part);
    void ClearAnimations();

protected:
    Tweens& Moving() const { return _needs->tweens; }

private:
    void Set(float part);
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    std::vector<Tween> _activeTweens;
};
BOOST_DESCRIBE_STRUCT(TwoSidedBar, (),
                      (_filling, _fillingBack, _progressLabel, _fullFillingDur, _fillingDelay, _fillingEase,
                       _useAnimationForReset))
