/*
 * Tries single shop buttons in a test park without opening the shop window: one that sells for
 * gems, and one whose text follows a buff.
 */
#include <gtest/gtest.h>

#include "economy/buffs/GlobalBuffStats.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "monetisation/ads/BoostOfferRewardedButton.h"
#include "monetisation/shop/GemShopBuyButton.h"
#include "support/TestPark.h"

namespace {

struct ShopButtons : testing::Test, TestPark {
    template <class T>
    T& Add() {
        Object& object = process->templates.Instantiate("widgets/Button", scene->Root());
        return object.Add<T>();
    }
};

TEST_F(ShopButtons, GemsBuyWhenThereAreEnoughAndItIsOffered) {
    auto& shop = Add<GemShopBuyButton>();
    Button& button = *shop.Owner().Find<Button>();
    // Add() puts the component on a plain button, so its parts are connected by hand before it is
    // switched on.
    shop._innerButton = button;
    shop._priceLabel = *shop.Owner().FindBelow<Label>();
    shop.Owner().SetActive(true);
    auto& player = Get<GameStats>();
    bool isOffered = true;
    int bought = 0;
    shop.SetAdditionalCondition([&] { return isOffered; });
    // A price of 3.5 is shown and charged as 4: three gems don't make the button usable, the
    // fourth does.
    shop.OnOpened({3.5f, [&] { ++bought; }});
    EXPECT_EQ(shop._priceLabel->Text(), "4");
    player.RegisterHardTransaction(3);
    EXPECT_FALSE(button.IsUsable());
    player.RegisterHardTransaction(1);
    EXPECT_TRUE(button.IsUsable());
    isOffered = false;
    // The button follows the balance by itself, but a change in the condition shows only after
    // UpdateView().
    shop.UpdateView();
    EXPECT_FALSE(button.IsUsable());
    isOffered = true;
    shop.UpdateView();
    button.Click();
    // Closing disconnects the purchase, so the second click buys nothing.
    shop.OnClosed();
    button.Click();
    EXPECT_EQ(bought, 1);
}

TEST_F(ShopButtons, TheBoostForAnAdGrowsWithWhatWasBoughtForIt) {
    Object& object = process->templates.Instantiate("widgets/ads/BoostOfferButton", scene->Root());
    object.SetActive(true);
    const Label& shown = *object.Find<BoostOfferRewardedButton>()->_multiplierText;
    EXPECT_EQ(shown.Text(), "x2");
    // The basic 2 times 1.5 gives 3, and the text changes without a reopening.
    Get<GlobalBuffStats>().AdCoefficientBuff.Set(1.5f);
    EXPECT_EQ(shown.Text(), "x3");
}

} // namespace
