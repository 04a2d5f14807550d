/*
 * Passes a click on to the button of the same object, and hands out tokens that put a screen
 * button in front of its place.
 */
#include "ui/screen/ScreenButton.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "ui/screen/StackButton.h"

static const ContentKind<ScreenButton> screenButtonKind;

void ScreenButton::Click() const { Owner().Find<Button>()->Click(); }

std::shared_ptr<void> ScreenButton::StandInFront() {
    int last = 0;
    if (const auto* place = Owner().FindAbove<StackButton>())
        for (const ScreenButton* other : place->Owner().FindAllBelow<ScreenButton>())
            if (other != this) last = std::max(last, other->PlaceInFront());
    // One above the highest of the others: with those at 0 and 2 this becomes 3. Asked again while
    // its token is still kept, the button moves up but shares that token, so all holders must let
    // go of it.
    _rank = last + 1;
    if (const auto already = _inFront.lock()) return already;
    const auto asked = std::make_shared<char>();
    _inFront = asked;
    return asked;
}

std::shared_ptr<void> ScreenButton::PutInFront(const Object& target) {
    auto* button = target.FindAbove<ScreenButton>();
    return button ? button->StandInFront() : nullptr;
}
