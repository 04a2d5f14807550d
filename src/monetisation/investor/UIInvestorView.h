#pragma once
#include <boost/describe.hpp>
#include <map>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Label;
struct InvestorOffer;
class Random;
class Rect;
class Tweens;

// The investor in his window, and what he brought along.
class UIInvestorView : public Component {
public:
    Ref<Object> _stickman, _goldenStickman; // himself, and on his special visit
    Ref<Object> _money, _gems;              // heaps: one of them shows, and its pieces jump for joy
    Ref<Rect> _moneyBox;                    // comes up from below
    Ref<Label> _rewardText;

    void SetReward(std::string text) const;
    void Show(const InvestorOffer& offer);

private:
    void Rise(Rect& rect, double seconds);
    void Jump(const Object& heap);

    friend Container;
    struct Needs {
        Tweens& tweens;
        Random& random;
    };
    Given<Needs> _needs;
    std::map<Rect*, Vec2> _homes;
};
BOOST_DESCRIBE_STRUCT(UIInvestorView, (), (_stickman, _goldenStickman, _money, _gems, _moneyBox, _rewardText))
