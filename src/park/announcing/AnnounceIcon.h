#pragma once
#include <boost/describe.hpp>
#include <memory>

#include "engine/motion/Ease.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"
#include "engine/widgets/Rect.h"

class AnnounceIconController;
class BaseUI;
class IAnnounceIconSource;
class Random;
class Tweens;

// The picture on a button of the main screen. When its feature is announced for the first time, it appears in the
// middle of the screen and flies to its place; until it is there the button can't be used.
class AnnounceIcon : public Component {
public:
    Ref<Rect> _animatedIcon;  // a child of its place while it rests
    Ref<Rect> _endPoint;      // its place; the picture flies at its own size and comes down to the scale of that
    Vec2 _startPoint{0, 180}; // where it appears, in units from the middle of the screen
    float _appearDur = 0.45f; // seconds, as all durations
    float _appearStartScale = 0.2f;
    float _startYPos = -160; // rises from there while it appears
    BezierEase _appearMotionEase = BezierEase::OutBack, _appearHorScaleEaseEase = BezierEase::OutBack,
               _appearVerScaleEaseEase = BezierEase::OutCubic;
    BezierEase _diffEase = BezierEase::Linear; // from how far it flies up or down to how deep its way sags
    float _punchDur = 0.2f, _punchStr = 0.1f;
    Vec2 _diffRange{1, 500};     // units up or down that count as 0 and as 1
    Vec2 _offsetRange{10, 0.1f}; // how deep the way sags then, times that distance
    float _interval = 0.1f;      // between appearing and flying

    Signal<> Ended;   // it has arrived
    Signal<> GivenUp; // the main screen closed while it was under way

    void Construct(AnnounceIconController& controller);
    static constexpr auto Inject = &AnnounceIcon::Construct;

    void Animate();
    void Clear(); // at once back to its place
    void Disable() override;
    bool IsAway() const { return _isAway; } // announced, and not there yet

    virtual IAnnounceIconSource* GetSource() const = 0; // none: nobody announces it
    virtual void SetEndParams();                        // it rests
    virtual void SetStartParams();                      // there is no button until it flies

private:
    Task<> FlySoon();
    void Fly();
    Vec2 GetTempPos(Vec2 start, Vec2 end) const; // the way bends towards it

    friend Container;
    struct Needs {
        BaseUI& baseUI;
        Tweens& tweens;
        Random& random;
    };
    Given<Needs> _needs;
    Sequence _seq;
    Ref<Rect> _flyingRect;
    std::shared_ptr<void> _inFront; // of others that share its place
    bool _isAway = false, _isUnderWay = false;
};
BOOST_DESCRIBE_STRUCT(AnnounceIcon, (),
                      (_animatedIcon, _endPoint, _startPoint, _appearDur, _appearStartScale, _startYPos,
                       _appearMotionEase, _appearHorScaleEaseEase, _appearVerScaleEaseEase, _diffEase, _punchDur,
                       _punchStr, _diffRange, _offsetRange, _interval))
