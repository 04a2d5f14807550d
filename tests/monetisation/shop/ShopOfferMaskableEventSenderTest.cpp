/*
 * Checks that an offer counts as visible only while the mask of its list lets it be seen.
 */
#include "monetisation/shop/window/ShopOfferMaskableEventSender.h"

#include <gtest/gtest.h>

#include "engine/widgets/Mask.h"
#include "support/Showing.h"

TEST(ShopOfferMaskableEventSenderTest, AnOfferThatIsScrolledAwayIsNotSeen) {
    Showing shown;
    Object& list = shown.canvas->AddChild("List");
    list.Add<Rect>().SetSize({100, 100});
    list.Add<Mask>();
    Object& offer = list.AddChild("Offer");
    auto& rect = offer.Add<Rect>();
    rect.SetSize({50, 50});
    auto& sender = offer.Add<ShopOfferMaskableEventSender>();
    sender._graphic = rect;
    shown.Wait(0.05);
    EXPECT_TRUE(sender.IsVisible().Get());

    // Moved by 90 in a list of 100, the offer leaves the mask.
    rect.SetAnchoredPosition({0, 90});
    shown.Wait(0.05);
    EXPECT_FALSE(sender.IsVisible().Get());
    // Being switched on again must not count as being seen, not even before the next step.
    offer.SetActive(false);
    offer.SetActive(true);
    EXPECT_FALSE(sender.IsVisible().Get());
}
