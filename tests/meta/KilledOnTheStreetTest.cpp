/*
 * Draws acts at random, carries each out while noting the profiles that a kill within it would
 * leave, and starts a second game on such a profile. What the player owns is put into a list of
 * numbers, once from the running game and once from the restarted one, and the two must agree.
 * This holds only if an act saves its price and its gain in one write, so a refused act must write
 * nothing and a done one exactly once.
 */
#include <gmock/gmock.h>

#include <random>

#include "meta/StreetGame.h"
#include "meta/bossfight/BossFight.h"
#include "meta/research/MResearchCenter.h"
#include "meta/research/ResearchAttemptController.h"
#include "meta/running/DashAnalytics.h"
#include "meta/running/Dashes.h"
#include "meta/running/IdleCurrencyController.h"
#include "meta/running/IdleRunningProgress.h"
#include "park/saving/LevelRecords.h"
#include "rewards/meta/MetaRewards.h"
#include "saves/Records.h"
#include "support/KilledMoments.h"
#include "support/LogLines.h"
#include "support/TestPark.h"

namespace {

// Does whatever can be done on Wharf Street, in any order, and begins the game again on what a kill would leave there.
struct KilledOnTheStreetTest : testing::Test, TestPark {
    struct Act {
        const char* name;
        std::function<bool()> isDone;    // false: it can't be done now
        bool bringsWhatThereWas = false; // from the road or the desk into the purse
        // Counts only the times it was done, not the tries.
        int times = 0;
    };
    std::mt19937 chance{static_cast<std::mt19937::result_type>(GTEST_FLAG_GET(random_seed))};
    StreetGame next; // that begins after a kill
    Dashes& dashes = scene->container.Get<Dashes>();
    BossFight& fight = scene->container.Get<BossFight>();
    MResearchCenter& research = scene->container.Get<MResearchCenter>();
    IdleCurrencyController& coins = Get<IdleCurrencyController>();
    MetaInventory& ideas = Get<MetaInventory>();

    KilledOnTheStreetTest() {
        Open();
        Get<GameStats>().RegisterHardTransaction(5'000);
        Get<GameStats>().BusinessBooks.Set(100);
        Get<GameStats>().InvestCoins.Set(100'000);
        stats.Money.Set(1e12);
        for (int copies = 0; copies < 4; ++copies) ideas.AddItem(Get<MetaConfig>().Cards().front());
        dashes.Begin();
        // HasAfterKill reads the money from the park's record, so that has to be written once
        // before the first kill.
        dashes.Buy(); // money is saved with it
        coins.EnableAutoMode();
    }

    // What lies on the road or is owed is the player's: the next start pays it.
    static std::vector<double> Having(Container& game, const BossFight& fight, double money) {
        const auto& player = game.Get<GameStats>();
        const auto& coins = game.Get<IdleCurrencyController>();
        const auto& progress = game.Get<IdleRunningProgress>();
        // Coins on the road and stage rewards count with those in the purse, so picking up leaves
        // the sum alone: 90 and 30 lying make 120, and so do 100 and 20.
        double gems = player.HardBalance().Get(), books = player.BusinessBooks.Get(),
               dollars = player.InvestCoins.Get() + coins.NonIdleCurrency().Get() + coins.AllStageRewards().Get();
        // Chooses the sum that the owed reward adds to: gems, books, or else dollars.
        if (const auto owed = fight.OwedReward())
            (dynamic_cast<GemsReward*>(owed.get())            ? gems
             : dynamic_cast<BusinessBooksReward*>(owed.get()) ? books
                                                              : dollars) += owed->Amount();
        // The lists are compared by position, so the order must be the same for both games. A new
        // idea adds three numbers, and lists of different length don't match.
        std::vector<double> having{money, gems, books, dollars, coins.IdleCurrency().Get()};
        for (const int count :
             {game.Get<ResearchAttemptController>().LeftAttempts().Get(), progress.CurrentLevel().Get(),
              progress.AllSubStage().Get(), progress.AccelerationAmount().Get(), progress.RewardedDashLeft().Get()})
            having.push_back(count);
        for (const MetaCardConfig& card : game.Get<MetaConfig>().Cards())
            if (const MetaInventory::Card idea = game.Get<MetaInventory>().Find(card))
                for (const int part : {idea->Level() + 1, idea->Stars(), idea->Duplicates()}) having.push_back(part);
        return having;
    }
    std::vector<double> HasNow() { return Having(process->container, fight, stats.Money.Get()); }
    std::vector<double> HasAfterKill(const std::filesystem::path& left) {
        // The profile is set before the restart, which is to begin on it.
        next.profile = left;
        // Brings the second game's clock to the moment of the first, to the second, so that no
        // income from time away gets into the comparison.
        next.StartAgain(std::chrono::round<std::chrono::seconds>(process->clock.Now() - next.process->clock.Now()));
        FastChangingLevelStatsJson park;
        LoadRecord(next.Prefs(), FastChangingLevelStatsJson::Key(AdditionalLevelKeyType::Main), park);
        // The second game has no park, so a container below the process's takes the place of its
        // scene for the fight.
        Container scene(&next.process->container);
        scene.Make<DashAnalytics>();
        scene.Make<BossFight>();
        return Having(next.process->container, scene.Get<BossFight>(), park.Money);
    }

    // From 0 to below - 1; below must be at least 1.
    std::size_t Draw(std::size_t below) { return std::uniform_int_distribution<std::size_t>(0, below - 1)(chance); }
    MetaCard& AnyIdea() { return **std::next(ideas.Cards().begin(), static_cast<long>(Draw(ideas.Cards().Count()))); }
    // Half of the time only a third is taken, so that something is left lying and has to be saved
    // too.
    bool PickUp(const Reactive<double>& lying, void (IdleCurrencyController::*pickUp)(double)) {
        if (lying.Get() == 0) return false;
        (coins.*pickUp)(Draw(2) == 0 ? lying.Get() / 3 : lying.Get());
        return true;
    }
    bool Collect(InvestCoinSource source) {
        // Fills the bucket first, so there is something to collect. The new income is also why the
        // bucket acts don't claim to leave everything as it was.
        coins.AddCurrencyByElapsedTime(1000);
        return coins.CollectAllIdleCurrency(source);
    }
    bool Pitch() {
        BossFight::Cards table;
        for (const MetaInventory::Card& idea : ideas.Cards()) table.push_back(idea.get());
        return fight.Fight(table);
    }
};

// Each act is one write, with its price and what that buys. Each seed means other moments: a loop over
// --gtest_random_seed looks at as many as you like.
TEST_F(KilledOnTheStreetTest, ThePlayerHasWhatHeSpentOrWhatItBrings) {
    using enum InvestCoinSource;
    using Coins = IdleCurrencyController;
    // Where a call gives no answer of its own, the comma makes the act true after it; the
    // condition before it keeps the call from running when there is nothing to do.
    std::vector<Act> acts{
        {"free research", [&] { return research.OpenFreeBox(); }},
        {"research for a book", [&] { return research.BuyWithBooks(); }},
        {"research for gems", [&] { return research.BuyWithGems(); }},
        {"level", [&] { return ideas.Upgrade(AnyIdea()); }},
        {"star", [&] { return ideas.UpgradeStarLevel(AnyIdea()); }},
        {"dash", [&] { return dashes.Buy(); }},
        {"dashes for an ad", [&] { return dashes.GetLeft() > 0 && (dashes.OnRewardSeen(), true); }},
        {"coin", [&] { return PickUp(coins.NonIdleCurrency(), &Coins::PickUpNonIdleCurrency); }, true},
        {"bag", [&] { return PickUp(coins.AllStageRewards(), &Coins::PickUpStageReward); }, true},
        {"bucket", [&] { return Collect(popup_closing); }},
        {"bucket after an ad", [&] { return Collect(popup_rewarded); }},
        {"bucket for gems", [&] { return Collect(popup_gems); }},
        {"won Big Fish", [&] { return Pitch(); }},
        {"his reward", [&] { return fight.OwedReward() && (fight.PayOwedReward(), true); }, true},
    };
    // 0.2 forgives fractions, but not a whole gem, level or attempt.
    const auto as = [](const std::vector<double>& had) { return testing::Pointwise(testing::DoubleNear(0.2), had); };
    const LogLines log; // each start says what came while nobody played
    const auto rarest = [&acts] { return std::ranges::min(acts, {}, &Act::times).times; };
    // Goes on until each act was done at least once. After 2000 tries it gives up, and the check
    // after the loop fails.
    for (int tries = 0; rarest() < 1 && tries < 2000; ++tries) {
        Act& act = acts[Draw(acts.size())];
        SCOPED_TRACE(act.name);
        // Passes before the first count, so that what time brings isn't taken for the act's doing.
        Pass(0.3); // the Think Tank thinks for a moment
        const PassingFolder folder;
        const auto before = HasNow();
        bool isDone = false;
        const auto kills = ProfilesOfKillsWithin(profile, folder.path, [&] { isDone = act.isDone(); });
        EXPECT_EQ(kills.size(), isDone ? 1 : 0);
        if (!isDone) continue;
        ++act.times;
        const auto after = HasNow();
        // The only write belongs to the act, so a kill after it must leave everything the act
        // changed.
        EXPECT_THAT(HasAfterKill(kills.front()), as(after));
        // These acts only move what was the player's already, so the totals mustn't change.
        if (act.bringsWhatThereWas) EXPECT_THAT(after, as(before));
    }
    EXPECT_GE(rarest(), 1);
}

} // namespace
