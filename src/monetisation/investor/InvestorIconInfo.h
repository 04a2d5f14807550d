#pragma once
#include <boost/describe.hpp>

#include "core/systems/BaseInfo.h"

class Button;
class Image;
class Label;
class Rect;

// The bubble on the main screen that says what the investor would give.
class InvestorIconInfo : public BaseInfo<InvestorIconInfo> {
public:
    Ref<Rect> Icon, Tail;
    Ref<Rect> Boundaries;  // it stays within
    Vec2 IconOffset{0, 0}; // units from his head
    Ref<Image> Given;      // money or gems
    Ref<Label> GivenAmount;
    Ref<Object> DoubledView; // beside the amount, while boosts are in it
    Ref<Button> InvestorButton;
};
BOOST_DESCRIBE_STRUCT(InvestorIconInfo, (),
                      (Icon, Tail, Boundaries, IconOffset, Given, GivenAmount, DoubledView, InvestorButton))
