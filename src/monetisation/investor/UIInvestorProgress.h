#pragma once
#include <boost/describe.hpp>
#include <optional>
#include <vector>

#include "engine/motion/Sequence.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Panel;
class Tweens;

// How many times the player has watched for the investor: after four steps he gives twice as much.
class UIInvestorProgress : public Component {
public:
    struct Element {
        Ref<Object> ViewedInnerCircle, CheckMark, Fire; // of a step; the last once all are done
    };
    std::vector<Element> _elements;
    std::vector<Ref<Object>> _elementsToScale; // pop up one after the other
    Ref<Panel> _bar;
    Vec2 _shownOffset{0, 0}; // where it moves to be looked at, from its place
    float _shownScale = 1.15f;

    static float FillOf(int viewCount);

    void Init(int viewCount);
    void Show(float delay);
    Sequence UpdateProgress(int viewCount); // to so many: plays the last step

private:
    void SetViewed(const Element& element, bool viewed) const;
    Sequence AnimateViewed(const Element& element) const;

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    std::optional<Vec2> _home; // in the window
    float _fill = 0;
};
BOOST_DESCRIBE_STRUCT(UIInvestorProgress::Element, (), (ViewedInnerCircle, CheckMark, Fire))
BOOST_DESCRIBE_STRUCT(UIInvestorProgress, (), (_elements, _elementsToScale, _bar, _shownOffset, _shownScale))
