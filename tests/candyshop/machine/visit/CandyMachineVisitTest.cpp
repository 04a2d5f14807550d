#include "candyshop/machine/visit/CandyMachineVisit.h"

#include <gmock/gmock.h>

#include "app/MachineGuide.h"
#include "candyshop/machine/CandyMachineBalanceProvider.h"
#include "candyshop/machine/tokens/CandyMachineTutorialPopup.h"
#include "candyshop/machine/visit/CandyMachineGameCycle.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "saves/PrefsManager.h"
#include "support/BayPark.h"
#include "support/KilledMoments.h"
#include "support/PassingFolder.h"
#include "ui/base/MUI.h"

namespace {

using enum CandyItemType;
using Items = std::vector<CandyItemType>;

struct CandyMachineVisitTest : testing::Test {
    PassingFolder folder;

    struct Having { // what a visit can bring, as it is saved
        int gems = 0, tickets = 0, tokens = 0;
        double money = 0;
        bool operator==(const Having&) const = default;
        friend void PrintTo(const Having& has, std::ostream* to) {
            *to << has.gems << " gems, " << has.tickets << " tickets, " << has.money << " money";
        }
    };
    static Having Has(const BayPark& bay) {
        const auto& stats = bay.Get<GameStats>();
        return {stats.HardBalance().Get(), stats.TicketsBalance().Get(), bay.Get<CandyMachineBalanceProvider>().TotalTokenAmount(),
                bay.Get<LevelStats>().Money.Get()};
    }
    // The claw catches the same with the same token, whatever happened before.
    static void GrabAll(CandyMachineVisit& visit) {
        static const std::vector<Items> caught{{Money, Gem, Bomb, Money}, {Gem, Gem, Bomb, Ticket}, {Money, Money, Gem}};
        while (visit.Tokens() > 0) visit.Grab(caught.at(static_cast<std::size_t>(visit.Tokens() - 1)));
    }
    static void PlayOn(CandyMachineVisit& visit) {
        switch (visit.Step()) {
            case MachineStep::Entrance: return visit.Enter(MachineStep::Game);
            case MachineStep::Game: return GrabAll(visit), visit.AddTokenAndEnter(MachineStep::Rewards);
            case MachineStep::Rewards:
                return GrabAll(visit), visit.TakeAndEnter(visit.Rewards(), MachineStep::Wheel);
            case MachineStep::Wheel: return visit.WinSuperGame();
            case MachineStep::SuperEntry: return visit.Enter(MachineStep::SuperGame);
            case MachineStep::SuperGame: return GrabAll(visit), visit.Enter(MachineStep::SuperRewards);
            case MachineStep::SuperRewards:
                return GrabAll(visit), visit.TakeAndEnter(visit.Rewards(), MachineStep::Entrance);
        }
    }
    static void PlayToEnd(CandyMachineVisit& visit) {
        while (visit.Step() != MachineStep::Entrance || visit.Tokens() > 0) PlayOn(visit);
    }
};

TEST_F(CandyMachineVisitTest, LosesNothingAndGivesNothingTwiceWheneverItIsKilled) {
    std::vector<std::filesystem::path> kills;
    Having before, after;
    {
        const BayPark bay(folder.path / "game");
        before = Has(bay);
        kills = ProfilesOfKillsWithin(bay.game->Profile(), folder.path / "kills",
                                      [&] { PlayToEnd(bay.Get<CandyMachineVisit>()); });
        after = Has(bay);
    }
    EXPECT_GT(after.gems, before.gems + 6);
    EXPECT_GT(after.money, before.money);
    EXPECT_GE(kills.size(), 15U); // one act is one write
    for (const auto& kill : kills) {
        const BayPark bay(kill);
        PlayToEnd(bay.Get<CandyMachineVisit>());
        EXPECT_EQ(Has(bay), after) << "killed after write " << kill.filename();
        const auto& prefs = bay.Get<PrefsManager>();
        EXPECT_FALSE(prefs.HasKey("CandyMachineStepIndex") || prefs.HasKey("CandyMachineCycleData"));
    }
}

TEST_F(CandyMachineVisitTest, GoesOnThroughItsWindowsWhereThePlayerWas) {
    std::filesystem::path profile = folder.path / "0";
    int tokens = 3;
    MachineStep reached = MachineStep::Entrance;
    for (int start = 1;; ++start) {
        ASSERT_LT(start, 40) << "the visit doesn't end";
        const BayPark bay(profile, static_cast<std::uint64_t>(start));
        auto& visit = bay.Get<CandyMachineVisit>();
        auto& cycle = bay.Get<CandyMachineGameCycle>();
        EXPECT_EQ(visit.Step(), reached);
        EXPECT_EQ(bay.Get<CandyMachineBalanceProvider>().TotalTokenAmount(), tokens);
        bool isOver = false;
        const auto quitted = cycle.Quitted.Subscribe([&] { isOver = true; });
        cycle.UseEventCreating = false;
        bay.Get<MUI>().GetWindow<CandyMachineTutorialPopup>().Answered.Raise(true);
        const int seconds = 3 + start * 7 % 11;
        for (int i = 0; i < seconds * 5 && !isOver; ++i) {
            PlayClawMachine(bay.Get<MUI>());
            bay.Run(0.2);
        }
        if (isOver) break;
        reached = visit.Step();
        tokens = bay.Get<CandyMachineBalanceProvider>().TotalTokenAmount();
        const auto next = folder.path / std::to_string(start);
        std::filesystem::copy(profile, next, std::filesystem::copy_options::recursive);
        profile = next;
    }
}

} // namespace
