/*
 * Fits the height of the window to the rewards it has to show, if there are any.
 */
#include "events/announcing/EndAnnouncePopup.h"

#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Rect.h"
#include "events/announcing/LeftRewards.h"
#include "monetisation/offers/OfferContents.h"

void EndAnnouncePopup::ShowLeft(const LeftRewards& left) {
    // Measured once, before the first change; otherwise 600 + 200 would become 800 + 200 at the
    // next showing.
    if (_height == 0) _height = _body->Size().y;
    const bool isThere = !left.All().empty();
    _left->SetActive(isThere);
    _leftRewards->Show(left.All());
    _left->Find<LayoutGroup>()->Rebuild();
    _body->SetHeight(_height + (isThere ? _left->Find<Rect>()->Size().y : 0));
}
