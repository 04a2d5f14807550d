#include "monetisation/shop/window/IapShopWindow.h"

#include <boost/describe/enum_to_string.hpp>

#include "analytics/events/PurchaseEvents.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "monetisation/purchases/ShopIAPButton.h"

static constexpr int FramesUntilLaidOut = 3;

void IapShopWindow::OnOpened() {
    Window::OnOpened();
    _framesOpen = 0;
    _seenOffers.clear();
}

void IapShopWindow::Update() {
    if (++_framesOpen <= FramesUntilLaidOut) return;
    for (const ShopIAPButton* offer : Owner().FindAllBelow<ShopIAPButton>()) {
        if (_seenOffers.contains(offer)) continue;
        if (!_visiblePart->Contains(offer->Owner().Find<Rect>()->MiddleOnScreen())) continue;
        _seenOffers.insert(offer);
        if (!offer->Owner().IsActive()) continue; // nor is it told when the purchase of another uncovers it
        _needs->purchaseEvents.OnIAPInteraction(boost::describe::enum_to_string(_iapSource, ""), "ShopView",
                                                offer->ProductID());
    }
}
