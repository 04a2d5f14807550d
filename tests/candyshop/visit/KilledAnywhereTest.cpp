/*
 * Plays at random in the bay and at home, kills the game at random moments and checks that nothing
 * was lost or gained on the way. Act makes one move at a time and notes what the player has
 * whenever it finds them in the bay. The first look after an absence or a kill compares with the
 * last note, later ones only renew it. What is owed counts as owned, so a payment made in between
 * changes nothing.
 */
#include <gtest/gtest.h>

#include <random>

#include "app/player/MachineGuide.h"
#include "candyshop/SweetBay.h"
#include "candyshop/machine/CandyMachineBalanceProvider.h"
#include "candyshop/machine/visit/CandyMachineGameCycle.h"
#include "candyshop/machine/visit/CandyMachineVisit.h"
#include "candyshop/quests/CandyShopQuests.h"
#include "core/stats/GameStats.h"

namespace {

// Plays the claw machine, reaches what quests ask for, and goes there and home again, with kills in between.
struct KilledAnywhereTest : testing::Test, SweetBay {
    struct Having { // also what is still to be paid
        double gems = 0, tickets = 0;
        int tokens = 0, keys = 0;
        MachineStep step = MachineStep::Entrance;
        bool operator==(const Having&) const = default;
        friend void PrintTo(const Having& has, std::ostream* to) {
            *to << has.gems << " gems, " << has.tickets << " tickets, " << has.tokens << " tokens, " << has.keys
                << " keys, step " << static_cast<int>(has.step);
        }
    };
    // All moves and kills are drawn from this one generator, so the same seed flag gives the same
    // draws again.
    std::mt19937 chance{static_cast<std::mt19937::result_type>(GTEST_FLAG_GET(random_seed))};

    int Draw(int below) { return std::uniform_int_distribution(0, below - 1)(chance); }
    // Other kinds of reward, such as money, are left out of the comparison.
    static void Add(Having& has, const Reward& reward) {
        if (dynamic_cast<const GemsReward*>(&reward)) has.gems += reward.Amount();
        if (dynamic_cast<const TicketsReward*>(&reward)) has.tickets += reward.Amount();
    }
    Having Has() {
        const auto& stats = Get<GameStats>();
        const auto& visit = Get<CandyMachineVisit>();
        Having has{static_cast<double>(stats.HardBalance().Get()), static_cast<double>(stats.TicketsBalance().Get()),
                   Get<CandyMachineBalanceProvider>().TotalTokenAmount(), visit.KeyAmount(), visit.Step()};
        for (const auto& reward : visit.Rewards()) Add(has, *reward);
        for (const auto* quest : Get<CandyShopQuests>().Unpaid()) {
            for (const auto& reward : quest->_lootRewards) Add(has, *reward);
            // A quest that pays tokens replaces what the visit has: from one token, one super
            // token and two keys it makes 3 + 1 = 4 tokens, no keys and the Entrance. Gems and
            // tickets caught so far stay counted, as they are paid out when that happens.
            if (quest->_miniGameRewards == 0) continue;
            has.tokens = CandyMachineBalanceProvider::FullAmount + Prefs().GetInt("CandyShopSuperTokenAmount");
            has.keys = 0; // new tokens end the visit
            has.step = MachineStep::Entrance;
        }
        return has;
    }
    bool IsInBay() { return IsThere() && FindPark() && FindPark()->In().container.Has<CandyMachineVisit>(); }
    void ReachNextQuest() {
        // Levels rise by 25 until a sweet has reached 50, then the next one's turn comes. After
        // both, nothing happens any more.
        for (const StationType type : {StationType::SweetBear, StationType::SourWorm}) {
            Reactive<int>& level = Sweet(type).UpgradedLevelNumber;
            if (level.Get() < 50) return level.Set(level.Get() + 25);
        }
    }
    void Act() {
        const bool isInBay = IsInBay();
        if (!isInBay) _isAway = true;
        // After Travel the bay may still be there for a while. Looking or playing then would mix
        // the old place with the new one, so nothing is done until it is gone.
        if (!FindPark() || (_isLeaving && isInBay)) return; // on the way
        _isLeaving = false;
        if (isInBay) Look();
        // While a cycle is under way its windows come first: neither a journey nor a new level is
        // started.
        const bool isFree = !isInBay || !Get<CandyMachineGameCycle>().IsUnderWay();
        if (isFree && Draw(12) == 0) {
            _isLeaving = isInBay;
            return Get<MCandyShopEvent>().Travel();
        }
        if (!isInBay) return;
        if (isFree && Draw(12) == 0) return ReachNextQuest();
        if (Draw(40) == 0) Get<CandyMachineBalanceProvider>().AddSingleToken(); // else nobody reaches the super game
        PlayClawMachine(FindPark()->In().container);
    }
    void Look() {
        const Having has = Has();
        // The flag is cleared as it is read, so only the first look after coming back compares.
        if (std::exchange(_isAway, false)) EXPECT_EQ(has, _known);
        _known = has;
    }
    void KillNow() {
        // Away, or back but not yet looked at, the older note has to stay: renewing it here would
        // hide a loss from the next comparison.
        if (!_isAway && IsInBay()) _known = Has();
        seed = chance();
        Kill();
        _isAway = true;
        _isLeaving = false;
    }

private:
    Having _known; // in the bay, when the player was there last
    bool _isAway = false, _isLeaving = false;
};

} // namespace

// Each seed means other moments: a loop over --gtest_random_seed looks at as many as you like.
TEST_F(KilledAnywhereTest, GoesOnWithAllThatThePlayerHad) {
    GoThere();
    Look();
    for (int kill = 0; kill < 6; ++kill) {
        // Anything from no step at all to just under ten seconds passes before a kill, with a move
        // every twelve steps.
        for (int steps = Draw(10 * Clock::StepsPerSecond); steps > 0; --steps) {
            if (steps % 12 == 0) Act();
            game->Step();
        }
        KillNow();
    }
    Pass(3); // on the way back there, maybe
    if (!IsInBay()) GoThere();
    // The last kill has set the away flag, so this look compares once more.
    Look();
}
