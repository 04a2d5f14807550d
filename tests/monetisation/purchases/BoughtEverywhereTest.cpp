/*
 * Buys the catalogue's products in the park, on the street or in the bay, has them approved there
 * or elsewhere, and checks that the player's belongings grow by exactly what was promised. Buyer
 * runs a whole game on a profile folder, moves between the places and reads the belongings, while
 * the expected sum is built alongside from the rewards in the configs. A copy of the profile is
 * then started with its orders set back to paid, which must not bring anything twice. A last test
 * approves a pack in the middle of a change of scene.
 */
#include <gtest/gtest.h>

#include <fstream>
#include "app/PassingProfile.h"
#include "app/WayToSweetBay.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "candyshop/event/MCandyShopEvent.h"
#include "core/scenes/MSceneLoader.h"
#include "core/scenes/SceneList.h"
#include "economy/boosters/MBoosters.h"
#include "engine/content/Json.h"
#include "engine/widgets/Button.h"
#include "events/icecream/HybridEventConfig.h"
#include "meta/StreetVisitor.h"
#include "monetisation/piggybank/MPiggyBank.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "monetisation/purchases/ProductCatalogue.h"
#include "monetisation/purchases/Purchases.h"
#include "platform/store/LocalStorePage.h"
#include "rewards/boxes/ChestReward.h"
#include "rewards/boxes/LootBoxInventory.h"
#include "rewards/boxes/opening/OutfitsLootScreen.h"
#include "saves/PrefsManager.h"

namespace {

enum class Whereabouts { Park, Street, Bay };

// When the two places differ, the store holds the purchases back until the player has reached the
// second one.
struct Route {
    const char* name;
    Whereabouts boughtIn, approvedIn;
};

// What products bring, but for outfits: boxes hold some, too.
struct Belongings {
    int gems = 0, tickets = 0, boxes = 0;
    int forGood = 0; // permanent purchases
    bool operator==(const Belongings&) const = default;
    friend std::ostream& operator<<(std::ostream& to, const Belongings& b) {
        return to << b.gems << " gems, " << b.tickets << " tickets, " << b.boxes << " boxes, " << b.forGood
                  << " for good";
    }
};

class Buyer {
public:
    explicit Buyer(const std::filesystem::path& profile)
        : game({.profile = profile, .seed = 1, .clock = WallClock::Read(FirstDayOfSweetBay)}) {
        game.BeginInPark();
        Pass(1);
    }
    void Pass(double seconds) {
        // Time passes in whole steps, rounded to the nearest number.
        for (auto i = std::llround(seconds * Clock::StepsPerSecond); i > 0; --i) game.Step();
    }
    // The bay is left first, as the street is only looked at from the park's side. Going where the
    // player already is changes nothing, so a route with one place for both costs no time here.
    void GoTo(Whereabouts place) {
        if (place == Whereabouts::Bay && !IsInBay()) GoToSweetBay(game, Difficulty::Normal);
        if (place != Whereabouts::Bay && IsInBay()) {
            Park().Get<MCandyShopEvent>().Travel();
            Pass(2);
        }
        if (place == Whereabouts::Bay) return;
        const StreetVisitor player(game);
        const bool isOnStreet = player.IsThere();
        if (place == Whereabouts::Street && !isOnStreet) player.Go();
        if (place == Whereabouts::Park && isOnStreet) player.Return();
    }
    void Buy(const std::string& product) {
        Park().Get<Purchases>().Buy(product, {});
        Pass(0.1);
        // The page is expected in the last scene after the short pass. If it is missing, the
        // assertion leaves Buy only, and the test goes on with the next product.
        auto* page = game.process.scenes.All().back()->Root().FindBelow<LocalStorePage>();
        ASSERT_TRUE(page) << product;
        page->_buyButton->Click();
        Pass(0.2);
    }
    Belongings Owned() {
        auto& stats = Get<GameStats>();
        const auto& units = Get<MNonConsumables>();
        return {.gems = stats.HardBalance().Get(),
                .tickets = stats.TicketsBalance().Get(),
                .boxes = Park().Get<LootBoxInventory>().LastLootBoxIndex(),
                .forGood = units.GetUnit<NoAdsNonConsumable>().Activated() +
                           units.GetUnit<PermanentIncomeNonConsumable>().Activated() +
                           units.GetUnit<UltimateOfferNonConsumable>().Activated()};
    }
    Container& Park() { return SensiblePlayer::FindPark(game)->container; }
    template <class T>
    T& Get() {
        return game.process.container.Get<T>();
    }

    Game game;

private:
    bool IsInBay() { return Get<SceneList>().Active() == SceneIndices::Event; }
};

// Rewards of other kinds are passed over. Permanent purchases are not added here either; the test
// sets their number itself.
void Add(Belongings& to, const std::vector<std::unique_ptr<Reward>>& rewards) {
    for (const auto& reward : rewards) {
        const int amount = static_cast<int>(reward->Amount());
        if (dynamic_cast<const GemsReward*>(reward.get())) to.gems += amount;
        if (dynamic_cast<const TicketsReward*>(reward.get())) to.tickets += amount;
        if (dynamic_cast<const ChestReward*>(reward.get())) to.boxes += amount;
    }
}

// The store hasn't heard of anything that the player got.
void ForgetWhatWasTaken(const std::filesystem::path& orders) {
    std::string all = ReadFile(orders);
    // The 7 characters are the word with both its quotes. The search begins anew each time and
    // still ends, because the replacement doesn't contain what is searched for.
    for (std::size_t at; (at = all.find("\"Taken\"")) != std::string::npos;) all.replace(at, 7, "\"Paid\"");
    std::ofstream(orders) << all;
}

struct BoughtEverywhere : testing::TestWithParam<Route> {};

} // namespace

TEST_P(BoughtEverywhere, EachProductComesExactlyOnceAlsoAfterAKill) {
    const Route& route = GetParam();
    const PassingProfile profile, killed;
    SaveArrival(profile.path, 1);
    Belongings expected;
    {
        Buyer player(profile.path);
        player.GoTo(route.boughtIn);
        expected = player.Owned();
        // All three permanent purchases are expected once the catalogue has been bought, whatever
        // was active before.
        expected.forGood = 3;
        if (route.approvedIn != route.boughtIn) player.game.process.services.Set("store", "defer");
        const auto& catalogue = player.Get<ProductCatalogue>();
        for (const Product& product : catalogue.Products()) {
            if (product.id == MPiggyBank::PremiumProduct) continue; // there is one piggy bank at a time
            if (product.id == MPiggyBank::StandardProduct) {
                static constexpr int Saved = 40; // gems
                // Gives the standard bank a known content, as its gems depend on what was saved
                // and not on the catalogue alone.
                player.Get<PrefsManager>().SetInt("piggy_bank_ordered_amount", Saved);
                expected.gems += Saved;
            }
            player.Buy(product.id);
            Add(expected, catalogue.RewardsOf(product.id));
        }
        const auto& stand = player.Park().Get<HybridEventConfig>();
        for (int step = 0; step < stand.MaxEventLevel(); ++step)
            if (stand.Step(step).IsIAP()) Add(expected, stand.Step(step)._rewards);
        const int before = player.Owned().gems;
        player.GoTo(route.approvedIn);
        expected.gems += player.Owned().gems - before; // sets of clothes pay on the way
        // Only after the gems of the journey have been measured: approved earlier, the purchases
        // would be counted in that difference and again in the expected sum.
        player.game.process.services.Set("store", "ready");
        player.Pass(2);
        EXPECT_EQ(player.Owned(), expected);
        // Copied while the game still runs, before the player is destroyed, so the copy holds what
        // a kill at this moment would leave behind.
        std::filesystem::copy(profile.path, killed.path, std::filesystem::copy_options::recursive);
    }
    ForgetWhatWasTaken(killed.path / "orders.json");
    // Starting on the copy is enough: the constructor begins in the park and lets a second pass,
    // in which orders that are still marked as paid could be given out again.
    EXPECT_EQ(Buyer(killed.path).Owned(), expected);
}

TEST(BoughtOnTheWay, APackThatIsApprovedOnTheWayHomeIsShownThere) {
    const PassingProfile profile;
    SaveArrival(profile.path, 1);
    Buyer player(profile.path);
    const StreetVisitor street(player.game);
    street.Go();
    player.game.process.services.Set("store", "defer");
    player.Buy("com.vantrell.splashvale.starter_pack");
    // Starts the way home. The assertion below makes sure that the scenes are still changing when
    // the store approves, as otherwise the test would only cover an approval at rest.
    street.City().Exited.Raise();
    player.Pass(0.1);
    ASSERT_TRUE(player.Get<MSceneLoader>().IsChanging());
    player.game.process.services.Set("store", "ready");
    player.Pass(3);
    EXPECT_TRUE(player.Park().Get<MUI>().GetWindow<OutfitsLootScreen>().IsOpened.Get());
}

// The route names become part of the test names, so they must be unique and consist of letters,
// digits or underscores.
INSTANTIATE_TEST_SUITE_P(, BoughtEverywhere,
                         testing::Values(Route{"InThePark", Whereabouts::Park, Whereabouts::Park},
                                         Route{"OnTheStreet", Whereabouts::Street, Whereabouts::Street},
                                         Route{"InTheBay", Whereabouts::Bay, Whereabouts::Bay},
                                         Route{"ApprovedOnTheStreet", Whereabouts::Park, Whereabouts::Street},
                                         Route{"ApprovedInTheBay", Whereabouts::Park, Whereabouts::Bay},
                                         Route{"ApprovedAtHome", Whereabouts::Bay, Whereabouts::Park}),
                         [](const auto& route) { return std::string(route.param.name); });
