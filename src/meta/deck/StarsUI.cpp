/*
 * Lights the places up to and including the given number, as 0 is one star: 2 lights three.
 */
#include "meta/deck/StarsUI.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Image.h"

static const ContentKind<StarsUI> starsUIKind;

void StarsUI::Set(int stars, Color missing) const {
    for (std::size_t i = 0; i < _stars.size(); ++i) {
        const bool isThere = static_cast<int>(i) <= stars;
        _stars[i]->SetIcon(isThere ? "Star" : "StarLocked");
        _stars[i]->_tint = isThere ? Color(1) : missing;
    }
}
