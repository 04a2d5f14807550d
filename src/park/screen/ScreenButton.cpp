/*
 * Forwards clicks to the owner's Button and hands out shared tokens, each a request that the
 * button stand in front.
 */
#include "park/screen/ScreenButton.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

static const ContentKind<ScreenButton> screenButtonKind;

void ScreenButton::Click() const { Owner().Find<Button>()->Click(); }

std::shared_ptr<void> ScreenButton::StandInFront() {
    // Holders at the same time share one token, and the weak _inFront expires when the last of
    // them lets go.
    if (const auto already = _inFront.lock()) return already;
    const auto asked = std::make_shared<char>();
    _inFront = asked;
    return asked;
}

std::shared_ptr<void> ScreenButton::PutInFront(const Object& target) {
    auto* button = target.FindAbove<ScreenButton>();
    return button ? button->StandInFront() : nullptr;
}
