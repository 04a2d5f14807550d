/*
 * Plays visits to the claw machine in a running game and checks that what was won, bought or
 * reached outlives kills, late purchases and a change of event. The fixture's helpers move the
 * visit from step to step directly, while the tests of windows click through what a player sees.
 * What has to last is read back from a game started again on the saved profile, so the visit and
 * the balances are fetched anew after each restart instead of being kept by reference.
 */
#include "candyshop/machine/visit/CandyMachineVisit.h"

#include <gmock/gmock.h>

#include "app/player/MachineGuide.h"
#include "app/player/WindowGuide.h"
#include "candyshop/SweetBay.h"
#include "candyshop/machine/CandyMachineBalanceProvider.h"
#include "candyshop/machine/CandyMachineController.h"
#include "candyshop/machine/level/CandyMachineLevelInfo.h"
#include "candyshop/machine/rewards/CandyMachineRewardsPopup.h"
#include "candyshop/machine/screen/CandyMachineUI.h"
#include "candyshop/machine/tokens/CandyMachineExtraTokensPopup.h"
#include "candyshop/machine/tokens/CandyMachineNoTokensPopup.h"
#include "candyshop/machine/tokens/CandyMachineTutorialPopup.h"
#include "candyshop/machine/tokens/SuperTokenPurchases.h"
#include "candyshop/machine/visit/CandyMachineGameCycle.h"
#include "candyshop/machine/wheel/CandyWheelWinScreen.h"
#include "core/stats/GameStats.h"
#include "engine/widgets/Button.h"
#include "engine/world/physics/BodyBox.h"
#include "monetisation/purchases/Purchases.h"
#include "park/speech/PlayerDialogueScreen.h"
#include "platform/store/LocalStorePage.h"
#include "rewards/boxes/window/LootBoxInfoPopup.h"
#include "rewards/boxes/window/LootBoxUIMediator.h"
#include "support/KilledMoments.h"
#include "ui/base/MUI.h"
#include "ui/fade/FadeScreen.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/tapping/MouseClickableObject.h"

namespace {

using enum CandyItemType;
using Items = std::vector<CandyItemType>;

struct CandyMachineVisitTest : testing::Test, SweetBay {
    struct Having { // what a visit can bring, as it is saved
        int gems = 0, tickets = 0, tokens = 0;
        double money = 0;
        bool operator==(const Having&) const = default;
        friend void PrintTo(const Having& has, std::ostream* to) {
            *to << has.gems << " gems, " << has.tickets << " tickets, " << has.money << " money";
        }
    };
    // Reads the balances of the game that runs now, so two results can be compared across a
    // restart. Tokens count too: a token that came back after a kill makes the results differ as
    // much as a gem paid twice.
    Having Has() {
        const auto& stats = Get<GameStats>();
        return {stats.HardBalance().Get(), stats.TicketsBalance().Get(),
                Get<CandyMachineBalanceProvider>().TotalTokenAmount(), Stats().Money.Get()};
    }
    void GoOnFrom(const std::filesystem::path& saved) {
        // The time has to be taken before the reset, as it comes from the game that is about to
        // go. Starting from the same time keeps the event where it was, so only the saved files
        // differ.
        const WallClock clock{game->process.clock.Now(), {}};
        game.reset();
        profile = saved;
        Start(clock);
        Until([this] { return IsThere() && FindPark(); });
        Pass(0.5);
    }
    // The claw catches the same with the same token, whatever happened before.
    static void GrabAll(CandyMachineVisit& visit) {
        static const std::vector<Items> caught{
            {Money, Gem, Bomb, Money}, {Gem, Gem, Bomb, Ticket}, {Money, Money, Gem}};
        while (visit.Tokens() > 0) visit.Grab(caught.at(static_cast<std::size_t>(visit.Tokens() - 1)));
    }
    // Does all that belongs to the current step and enters the next one. It looks at nothing but
    // the visit's own state, so it can take over wherever a kill left it: with no tokens left
    // GrabAll does nothing and only the move to the next step remains.
    static void PlayOn(CandyMachineVisit& visit) {
        switch (visit.Step()) {
            case MachineStep::Entrance:
                return visit.Enter(MachineStep::Game);
            case MachineStep::Game:
                // The token added here is played in the Rewards step, where GrabAll runs again
                // before the rewards are taken.
                return GrabAll(visit), visit.AddTokenAndEnter(MachineStep::Rewards);
            case MachineStep::Rewards:
                return GrabAll(visit), visit.TakeAndEnter(visit.Rewards(), MachineStep::Wheel);
            case MachineStep::Wheel:
                return visit.WinSuperGame();
            case MachineStep::SuperEntry:
                return visit.Enter(MachineStep::SuperGame);
            case MachineStep::SuperGame:
                return GrabAll(visit), visit.Enter(MachineStep::SuperRewards);
            case MachineStep::SuperRewards:
                return GrabAll(visit), visit.TakeAndEnter(visit.Rewards(), MachineStep::Entrance);
        }
    }
    void BuySuperTokens() {
        // The store page opens as a scene of its own, so it is looked for in the last scene after
        // a short wait. The second wait gives the purchase time to be confirmed.
        Get<Purchases>().Buy(SuperTokenPurchases::ProductID, {});
        Pass(0.1);
        game->process.scenes.All().back()->Root().FindBelow<LocalStorePage>()->_buyButton->Click();
        Pass(0.2);
    }
    // A visit that has just begun and one that is over both stand at the Entrance; only the tokens
    // tell them apart. Called after the last write of a visit, this does nothing, which is what a
    // finished visit needs.
    static void PlayToEnd(CandyMachineVisit& visit) {
        while (visit.Step() != MachineStep::Entrance || visit.Tokens() > 0) PlayOn(visit);
    }
};

TEST_F(CandyMachineVisitTest, LosesNothingAndGivesNothingTwiceWheneverItIsKilled) {
    GoThere();
    const Having before = Has();
    // One uninterrupted visit gives a saved profile for each kill and also the result that all of
    // them are measured against.
    const auto kills =
        ProfilesOfKillsWithin(profile, folder.path / "kills", [this] { PlayToEnd(Get<CandyMachineVisit>()); });
    const Having after = Has();
    EXPECT_GT(after.gems, before.gems + 6);
    EXPECT_GT(after.tickets, before.tickets);
    EXPECT_GT(after.money, before.money + 1000);
    EXPECT_GE(kills.size(), 14U); // one act is one write
    for (const auto& kill : kills) {
        // Each profile is played on to the end. A reward paid before its mark was saved would come
        // out too high here, and one marked before it was paid too low.
        GoOnFrom(kill);
        PlayToEnd(Get<CandyMachineVisit>());
        EXPECT_EQ(Has(), after) << "killed after write " << kill.filename();
        // A finished visit leaves neither key behind, or the next start would take it for one
        // still going on.
        EXPECT_FALSE(Prefs().HasKey("CandyMachineStepIndex") || Prefs().HasKey("CandyMachineCycleData"));
    }
}

TEST_F(CandyMachineVisitTest, WhatTheStoreConfirmsLateIsTheNextVisit) {
    GoThere();
    PlayToEnd(Get<CandyMachineVisit>());
    // The visit is over and its tokens are spent, so the step and the three tokens seen next can
    // only come from the purchase.
    BuySuperTokens();
    auto& visit = Get<CandyMachineVisit>();
    EXPECT_EQ(visit.Step(), MachineStep::SuperEntry);
    EXPECT_EQ(visit.Tokens(), 3);
    while (visit.Step() != MachineStep::Entrance) PlayOn(visit);

    GoHome(); // the player doesn't wait there
    BuySuperTokens();
    GoThere();
    EXPECT_EQ(Get<CandyMachineVisit>().Step(), MachineStep::SuperEntry);
    EXPECT_EQ(Get<CandyMachineVisit>().Tokens(), 3);
}

TEST_F(CandyMachineVisitTest, WhatWasPaidForIsKeptForTheNextEvent) {
    GoThere();
    GoHome();
    // 8 and 20 days make the 28 after which another event runs, so the purchase falls into the
    // time between the two.
    Kill(std::chrono::days(8)); // the event is over
    BuySuperTokens();
    Kill(std::chrono::days(20));
    Pass(3);
    GoThere();
    auto& visit = Get<CandyMachineVisit>();
    ASSERT_EQ(visit.Step(), MachineStep::SuperEntry);
    EXPECT_EQ(visit.Tokens(), 3);
    while (visit.Step() != MachineStep::Entrance) PlayOn(visit);
    EXPECT_EQ(Get<CandyMachineBalanceProvider>().TotalTokenAmount(), 3) << "those that every event begins with";
}

TEST_F(CandyMachineVisitTest, NewTokensBringTheNextStage) {
    GoThere();
    PlayOn(Get<CandyMachineVisit>());
    Get<CandyMachineVisit>().Grab({Gem, Gem});
    // Read after the catch, so the two gems expected below are those paid out when the balance is
    // renewed, not at the moment of grabbing.
    const int gems = Has().gems;
    Get<CandyMachineBalanceProvider>().RenewDefaultBalance();
    EXPECT_EQ(Has().gems, gems + 2) << "what was caught isn't lost";
    EXPECT_EQ(Get<CandyMachineVisit>().KeyAmount(), 1) << "nor the key for it";
    Kill();
    Until([this] { return IsThere() && FindPark(); });
    Pass(1);
    EXPECT_EQ(Get<CandyMachineVisit>().KeyAmount(), 1);
    EXPECT_EQ(Get<CandyMachineVisit>().Step(), MachineStep::Entrance);
    EXPECT_EQ(Get<CandyMachineQuests>().CurrentStageIndex(), 1);
    // Stage and key outlive a kill within the event, but not the event itself: both go back to 0
    // and the tokens to three.
    Kill(std::chrono::days(28)); // another event
    Pass(3);
    GoThere();
    EXPECT_EQ(Get<CandyMachineQuests>().CurrentStageIndex(), 0);
    EXPECT_EQ(Get<CandyMachineVisit>().Tokens(), 3);
    EXPECT_EQ(Get<CandyMachineVisit>().KeyAmount(), 0);
}

// Until the first sweet is made, the machine never pays for the second.
TEST_F(CandyMachineVisitTest, PaysMoneyByWhatTheBayEarns) {
    GoThere();
    Stats().Money.Set(100);
    const auto moneyFor = [this](std::size_t items) {
        // Taking front() asks for a reward in the list even where the amount is 0, as it is
        // further down with 25000 already in hand.
        return Get<CandyMachineRewardsProvider>().GetRewards(Items(items, Money), {}).front()->Amount();
    };
    // Three items at 300 each give 900. A thousand would give 300000, but are cut to 15899, which
    // with the 100 already there makes 15999. Whoever has more than that gets 0.
    EXPECT_DOUBLE_EQ(moneyFor(3), 900);
    EXPECT_DOUBLE_EQ(moneyFor(1000), 15899);
    Stats().Money.Set(25000); // as who begins with more
    EXPECT_DOUBLE_EQ(moneyFor(3), 0);
    EXPECT_DOUBLE_EQ(Get<CandyMachineRewardsProvider>().GetSuperStageRewards().front()->Amount(), 12 * 300)
        << "the box shows what it is worth";
    // With the first sweet made the limit is gone and 1000 items pay their full 300 each or more.
    // After the switch to super they pay at least twice that.
    Sweet(StationType::SweetBear).UpgradedLevelNumber.Set(1);
    EXPECT_GE(moneyFor(1000), 300000);
    Get<CandyMachineRewardsProvider>().SwitchToSuper();
    EXPECT_GE(moneyFor(1000), 600000);
    EXPECT_THAT(Get<CandyMachineRewardsProvider>().GetRewards({Bomb, Bomb}, {}), testing::IsEmpty());
}

TEST_F(CandyMachineVisitTest, TheFirstOneIsALesson) {
    Prefs().SetInt("CandyMachineTutorialShown", 0);
    GoThere();
    const auto& rules = Get<MUI>().GetWindow<CandyMachineTutorialPopup>();
    // This window is open when the lesson begins, and has to be closed by the time the screen
    // fades.
    Get<LootBoxUIMediator>().ShowLootInfoBox(LootBoxType::small);
    const WindowGuide guide(FindPark()->In());
    Until([&] {
        guide.GoWhereTheLightIs();
        return Get<MUI>().GetWindow<FadeScreen>().IsOpened.Get();
    });
    EXPECT_FALSE(Get<MUI>().GetWindow<LootBoxInfoPopup>().IsOpened.Get()) << "it would lie over the machine";
    Infos<CandyMachineLevelInfo>().front()->MouseClickable().OnPointerUp();
    ASSERT_TRUE(rules.IsOpened.Get());
    // In the lesson OK is the only way on: the cross is hidden, and a click on any of the close
    // buttons leaves the rules open.
    EXPECT_FALSE(rules._crossButton->IsActiveItself());
    for (const auto& button : rules._closeButtons) button->Click();
    EXPECT_TRUE(rules.IsOpened.Get());
    rules.OkButton().Click();
    EXPECT_TRUE(Get<CandyMachineGameCycle>().IsUnderWay()) << "it doesn't wait for the lesson's end";
    // The lesson counts as given only when the flag is saved, so the machine is played until then;
    // the cross is back afterwards.
    Until([&] {
        PlayClawMachine(FindPark()->In().container);
        return Prefs().GetInt("CandyMachineTutorialShown") == 1;
    });
    EXPECT_TRUE(Get<CandyMachineGameCycle>().UseEventCreating);
    EXPECT_TRUE(rules._crossButton->IsActiveItself());
}

TEST_F(CandyMachineVisitTest, NoBuildingCanBeTappedWhileTheLessonWaitsForItsTurn) {
    for (const int wasShown : {0, 1}) {
        Prefs().SetInt("CandyMachineTutorialShown", wasShown);
        Get<CandyShopDifficulty>().SetDifficulty(Difficulty::Normal);
        Get<MCandyShopEvent>().Travel();
        Until([this] { return IsThere() && FindPark(); });
        // Holding the queue keeps the lesson from starting, which leaves the moment when the
        // player is there but nothing covers the buildings. They must already be out of reach
        // then, but only for someone who hasn't had the lesson.
        Get<QueuedEventsController>().Hold();
        Pass(3);
        EXPECT_EQ(CanTapABuilding(), wasShown == 1);
        GoHome();
    }
}

TEST_F(CandyMachineVisitTest, WhoLeavesTheLessonInTheMiddleOfTheGameIsTaughtAgain) {
    Prefs().SetInt("CandyMachineTutorialShown", 0);
    GoThere();
    // The step is entered without any window, so the kill finds a game that has begun and a lesson
    // that hasn't ended.
    Get<CandyMachineVisit>().Enter(MachineStep::Game);
    Kill();
    Until([this] { return IsThere() && FindPark(); });
    Until([this] { return Get<MUI>().GetWindow<PlayerDialogueScreen>().IsOpened.Get(); });
    EXPECT_EQ(Prefs().GetInt("CandyMachineTutorialShown"), 0);
}

TEST_F(CandyMachineVisitTest, TheRulesComeBeforeEachVisit) {
    GoThere();
    const auto& rules = Get<MUI>().GetWindow<CandyMachineTutorialPopup>();
    auto& visit = Get<CandyMachineVisit>();
    const auto tapAndPlay = [&] {
        Infos<CandyMachineLevelInfo>().front()->MouseClickable().OnPointerUp();
        ASSERT_TRUE(rules.IsOpened.Get());
        rules.OkButton().Click();
        Pass(1);
    };
    // The step is set without winning or buying super tokens, so the way leads past the win screen
    // and the super game's popup to the offer of tokens.
    visit.Enter(MachineStep::SuperEntry); // it was broken off, after a lost wheel
    tapAndPlay();
    const auto& told = Get<MUI>().GetWindow<CandyWheelWinScreen>();
    EXPECT_TRUE(told.IsOpened.Get());
    told._checkButton->Click();
    Pass(0.1);
    EXPECT_TRUE(Get<MUI>().GetWindow<CandyMachineSuperGamePopup>().IsOpened.Get());
    // The click is repeated until the offer opens, so the test needn't know how long the popup
    // takes to react. Closing the offer below works the same way and ends the cycle.
    Until([&] {
        Get<MUI>().GetWindow<CandyMachineSuperGamePopup>().OkButton().Click();
        return Get<MUI>().GetWindow<CandyMachineIAPTokensPopup>().IsOpened.Get();
    });
    Until([&] {
        Get<MUI>().GetWindow<CandyMachineIAPTokensPopup>()._closeButton->Click();
        return !Get<CandyMachineGameCycle>().IsUnderWay();
    });
    while (visit.Tokens() > 0) visit.Grab({Gem});
    // With the tokens used up the rules still come first, and only their OK leads to the window
    // about missing tokens.
    tapAndPlay();
    EXPECT_TRUE(Get<MUI>().GetWindow<CandyMachineNoTokensPopup>().IsOpened.Get());
}

// What a super box holds was shown before the purchase.
TEST_F(CandyMachineVisitTest, WhoLeavesASuperGameFindsTheOrdinaryBoxUnlessItWasPaidFor) {
    GoThere();
    // Counts the bombs in the box that is filled after a kill. The box itself mustn't be empty, or
    // a count of 0 would pass for a super box.
    const auto bombsFoundLater = [this] { // there are none in a super box
        Kill();
        Until([this] { return IsThere() && FindPark(); });
        Pass(0.5);
        Infos<CandyMachineLevelInfo>().front()->MouseClickable().OnPointerUp();
        Get<MUI>().GetWindow<CandyMachineTutorialPopup>().OkButton().Click();
        Pass(0.5);
        const auto items =
            Get<MUI>().GetWindow<CandyMachineUI>().Controller()._floor->Owner().FindAllBelow<CandyItem>();
        EXPECT_FALSE(items.empty());
        return std::ranges::count(items, Bomb, &CandyItem::Type);
    };
    // This super game was won on the wheel and not bought, so after the kill the ordinary box with
    // its bombs is expected.
    Get<CandyMachineVisit>().WinSuperGame();
    Get<CandyMachineVisit>().Enter(MachineStep::SuperGame);
    EXPECT_GT(bombsFoundLater(), 0);
    BuySuperTokens();
    EXPECT_EQ(bombsFoundLater(), 0);
}

// Each round plays for a while, copies the profile under the running game and goes on from the
// copy. Step and tokens noted before the copy must be found again at the next start, until the
// cycle quits by itself.
TEST_F(CandyMachineVisitTest, GoesOnThroughItsWindowsWhereThePlayerWas) {
    GoThere();
    int tokens = CandyMachineBalanceProvider::FullAmount;
    MachineStep reached = MachineStep::Entrance;
    for (int start = 1;; ++start) {
        ASSERT_LT(start, 40) << "the visit doesn't end";
        auto& visit = Get<CandyMachineVisit>();
        EXPECT_EQ(visit.Step(), reached);
        EXPECT_EQ(Get<CandyMachineBalanceProvider>().TotalTokenAmount(), tokens);
        bool isOver = false;
        // Subscribed anew in each round, because GoOnFrom replaces the game and the cycle with it.
        const auto quitted = Get<CandyMachineGameCycle>().Quitted.Subscribe([&] { isOver = true; });
        // The length changes from round to round, so the breaks fall into different windows: 3 + 7
        // = 10 seconds first, then 3 + 14 % 11 = 6, then 3 + 21 % 11 = 13. It stays between 3 and
        // 13.
        const int seconds = 3 + start * 7 % 11;
        for (int i = 0; i < seconds * 5 && !isOver; ++i) {
            PlayClawMachine(FindPark()->In().container);
            Pass(0.2);
        }
        if (isOver) break;
        reached = visit.Step();
        tokens = Get<CandyMachineBalanceProvider>().TotalTokenAmount();
        // A folder for each round, since the copy becomes the profile that the next round writes
        // to and copies from.
        const auto saved = folder.path / ("visit" + std::to_string(start));
        std::filesystem::copy(profile, saved, std::filesystem::copy_options::recursive);
        GoOnFrom(saved);
    }
}

} // namespace
