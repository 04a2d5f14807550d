/*
 * Plays visits to the outfits window in a park and checks when the items offer follows them, which
 * piece it shows and what a late delivery brings. The fixture's constructor prepares a preference,
 * begins the park and adds one common piece, in that order, before a test body runs. VisitOutfits
 * wraps an action between opening and closing the window and closes the popup again, so visits can
 * be chained within one test.
 */
#include "monetisation/offers/items/ItemsOfferController.h"

#include <gtest/gtest.h>

#include "engine/widgets/Button.h"
#include "monetisation/offers/OffersPark.h"
#include "monetisation/offers/items/ItemsOfferPopup.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "outfits/window/UIOutfitsPopup.h"

namespace {

using namespace std::chrono_literals;

struct ItemsOffer : testing::Test, OffersPark {
    MInventory& outfits = Get<MInventory>();
    ItemsOfferController& offer = services.Get<ItemsOfferController>();
    ItemsOfferPopup& popup = ui.GetWindow<ItemsOfferPopup>();

    ItemsOffer() {
        Prefs().SetString("starter_pack_timer", "Done");
        Begin();
        outfits.AddNewItem(Piece(OutfitRarity::Common));
    }
    // Gives the first configured piece of that rarity, so repeated calls with one rarity mean the
    // same piece. When there is none, the exception ends the test.
    const OutfitItemConfig& Piece(OutfitRarity rarity) const {
        for (const OutfitItemConfig* piece : process->container.Get<OutfitsConfig>().GetAllItems())
            if (piece->Rarity == rarity) return *piece;
        throw std::out_of_range("no such piece");
    }
    bool VisitOutfits(const std::function<void()>& act) { // whether the offer follows
        auto& window = ui.GetWindow<UIOutfitsPopup>();
        window.ContinueOpenByFade();
        Pass(1);
        act();
        window.CloseByFade();
        // Zero or more counts as opened within Soon, so a popup that is there at once counts too.
        const bool follows = Until([this] { return popup.IsOpened.Get(); }, Soon) >= 0;
        popup.Close();
        return follows;
    }
};

TEST_F(ItemsOffer, FollowsEachFifthVisitWithAnUpgradeAndEachNewPieceThatIsPutOn) {
    // The first visit is followed, the next four are not, and the sixth, five after the first, is
    // again.
    for (const bool follows : {true, false, false, false, false, true})
        EXPECT_EQ(VisitOutfits([this] { outfits.ItemWasUpgraded.Raise(); }), follows);
    const MInventory::Item rare = outfits.AddNewItem(Piece(OutfitRarity::Rare));
    EXPECT_TRUE(VisitOutfits([&] { outfits.ApplyItem(rare); }));
    EXPECT_FALSE(VisitOutfits([&] {
        outfits.RemoveAppliedItem(rare);
        outfits.ApplyItem(rare);
    })) << "it was worn before";
}

TEST_F(ItemsOffer, DoesNotFollowWhenThePlayerHasOpenedItMeanwhile) {
    EXPECT_FALSE(VisitOutfits([this] {
        outfits.ItemWasUpgraded.Raise();
        ui.GetWindow<UIOutfitsPopup>()
            .Closed1
            .SubscribeOnce([this] {
                offer.OpenPopupFromButton();
                popup.Close();
            })
            .ForGood();
    }));
}

TEST_F(ItemsOffer, ShowsThePieceOfTheDayAndGivesWhatWasAskedForEvenDaysLater) {
    offer.OpenPopupFromButton();
    const OutfitItemConfig& asked = *offer.CurrentItem.Get();
    const std::string product = popup.ProductID();
    auto& buy = *popup._buyButton->Owner().Find<::Button>();
    ASSERT_GE(Until([&] { return buy.IsUsable(); }, 10), 0) << "the store tells its prices";
    buy.Click();
    const auto sameRarity = [&] { // another piece with the same price
        process->clock.Shift(24h);
        Pass(0.1);
        return offer.CurrentItem.Get() != &asked && offer.CurrentItem.Get()->Rarity == asked.Rarity;
    };
    // Each check moves the clock by a day, so the loop needs no body.
    for (int day = 0; day < 50 && !sameRarity(); ++day) continue;
    ASSERT_NE(offer.CurrentItem.Get(), &asked);
    EXPECT_EQ(popup._name->Text(), process->texts.Get(offer.CurrentItem.Get()->SetPartID()));
    Deliver(product);
    // Compares addresses: the newest item must refer to the very config that was on offer at the
    // click.
    EXPECT_EQ(&outfits.Items().Items().back()->Config, &asked);
}

} // namespace
