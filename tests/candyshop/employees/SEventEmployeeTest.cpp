/*
 * Runs the event level with its employees, guests and assistant, and checks who works when and
 * what is paid. Tokens of the candy machine steer it all: while some are left, employees gather at
 * the machine and serve nobody, so a test that needs work done first spends the tokens and raises
 * the end of a machine game. Guests order, wait and pay through events, which the tests record
 * while simulated time passes.
 */
#include <gmock/gmock.h>

#include "assistant/SAssistant.h"
#include "assistant/visits/AssistantTimer.h"
#include "assistant/window/AssistantPopup.h"
#include "candyshop/SweetBay.h"
#include "candyshop/island/CandyEventLevel.h"
#include "candyshop/machine/CandyMachineBalanceProvider.h"
#include "candyshop/machine/level/CandyMachineLevelInfo.h"
#include "candyshop/stations/EventMoneyStationInfo.h"
#include "candyshop/stations/EventProductionStation.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/BuildingPurchases.h"
#include "park/characters/CharacterInfo.h"
#include "park/employees/AssistantInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/employees/UnpackingInfo.h"
#include "park/income/SStationIncome.h"
#include "park/speech/SpeechBubble.h"
#include "park/stations/BuildingInfo.h"
#include "park/visitors/VisitorInfo.h"
#include "ui/base/MUI.h"

namespace {

struct SEventEmployeeTest : testing::Test, SweetBay {
    SEventEmployeeTest() { GoThere(); }

    CandyMachineBalanceProvider& Tokens() { return Get<CandyMachineBalanceProvider>(); }
    // The cast to a reference throws if the current level is not the event level, so this may be
    // called only after GoThere.
    CandyMachineLevelInfo& Machine() {
        return dynamic_cast<CandyEventLevel&>(Get<MGame>().LevelNow()).CandyMachineLevel();
    }
    void SpendTokens() {
        while (Tokens().TotalTokenAmount() > 0) Tokens().RemoveToken();
    }
    // The money is overwritten, not added to, so that the purchase can be afforded. A test that
    // cares about its balance has to set it afterwards.
    void Build(StationType type) {
        Stats().Money.Set(1e9);
        Get<BuildingPurchases>().Unlock(*Get<MGame>().LevelNow().Buildings.at(type)->BuildingComponent);
        Pass(3);
    }
    // Raising the number is not enough, because new employees arrive packed. Each one that is
    // still packed is given the unpacked state directly, while the assistant and those already at
    // work are left alone.
    void Hire(int more) {
        Stats().EmployeeAmount.Set(Stats().EmployeeAmount.Get() + more);
        for (EmployeeInfo* hired : Infos<EmployeeInfo>())
            if (!hired->IsAssistant && !hired->UnpackingInfo->UnpackingParams.Get().IsUnpacked)
                hired->UnpackingInfo->UnpackingParams.Set(UnpackingInfo::UnpackedUnpackingParams);
        Pass(3);
    }
    bool IsAtMachine(const EmployeeInfo& employee) {
        return glm::distance(employee.Owner().Position(), Machine().Owner().Position()) < 6.5f;
    }
    // The assistant is left out, so after Hire(3) the count can reach 4: the three hired and the
    // one who was there before.
    int AtMachine() {
        return static_cast<int>(std::ranges::count_if(Infos<EmployeeInfo>(), [this](const EmployeeInfo* employee) {
            return !employee->IsAssistant && IsAtMachine(*employee);
        }));
    }
};

} // namespace

TEST_F(SEventEmployeeTest, ASweetWithoutAPriceBringsWhatItsWorktopEarns) {
    Build(StationType::SweetBear);
    // A sale needs a guest to charge, and front() below needs a list that is not empty.
    Until([this] { return !Infos<VisitorInfo>().empty(); });
    double paid = 0;
    // Dividing by the multiplier of the payout takes out general boosts, so that only the income
    // of the worktop and the guest's own multiplier remain to be compared.
    const Subscription watching =
        Get<SStationIncome>().Paid.Subscribe([&](const Payout& payout) { paid = payout.amount / payout.multiplier; });
    const EventMoneyStationInfo& worktop = *Infos<EventMoneyStationInfo>().front();
    VisitorInfo& guest = *Infos<VisitorInfo>().front();
    // The sale is raised directly, without an order or anyone carrying the sweet, so the price can
    // come only from the worktop.
    worktop.ItemSold.Raise({.visitor = &guest});
    EXPECT_GT(paid, 0);
    EXPECT_EQ(paid, worktop.Income() * static_cast<double>(guest.IncomeMultiplier));
}

// Else nobody would ever play with it.
TEST_F(SEventEmployeeTest, AllWaveAtTheMachineWhileThereAreTokens) {
    Build(StationType::SweetBear);
    Hire(3);
    int served = 0;
    const auto counting = Get<MGame>().VisitorServed.Subscribe([&] { ++served; });
    Pass(30);
    EXPECT_EQ(AtMachine(), 4);
    Tokens().RemoveToken();
    // The token was taken straight from the balance, not by playing, so the end of a game has to
    // be raised by hand.
    Machine().Quitted.Raise();
    Pass(30);
    EXPECT_EQ(AtMachine(), 4) << "there are two more";
    EXPECT_EQ(served, 0);

    SpendTokens();
    Machine().Quitted.Raise();
    Pass(90);
    EXPECT_GT(served, 1);
    // No end of a game is raised this time: the new tokens alone must call everyone back.
    Tokens().RenewDefaultBalance();
    Pass(60);
    EXPECT_EQ(AtMachine(), 4) << "each once its job is done";
}

// He is the first to be sent to work, and never kept from leaving by what the player doesn't do.
TEST_F(SEventEmployeeTest, TheGuestStarWorksHereToo) {
    using enum AssistantState;
    AssistantTimer& visit = Get<AssistantTimer>();
    // ASSERT_EQ returns from the function it stands in, which must therefore return void, as this
    // lambda does. The click has to turn Available into Used at once, with no time passing in
    // between.
    const auto invite = [&] {
        Until([&] { return visit.State.Get() == Available; });
        Get<MUI>().GetWindow<AssistantPopup>().InviteClicked.Raise();
        ASSERT_EQ(visit.State.Get(), Used);
    };
    Build(StationType::SweetBear);
    invite();
    const EmployeeInfo& star = *Get<SAssistant>().Assistant()->EmployeeInfo;
    Until([&] { return IsAtMachine(star); });
    // Tokens are still left here, so he has to go although the machine has not been emptied.
    visit.EndAssistantEarly();
    Until([&] { return visit.State.Get() == AwaitingRestart; }, 30);
    visit.ForceToNotAvailable();

    SpendTokens();
    Machine().Quitted.Raise();
    visit.StartAssistantEarly();
    double share = 0;
    // The share stays 0 until a payment is made for something the assistant did, so a positive sum
    // proves that he worked and did not merely turn up.
    const auto paying = Get<SStationIncome>().Paid.Subscribe([&](const Payout& paid) { share += paid.assistantShare; });
    invite();
    Until([&] { return star.Busy; }, 30);
    Until([&] { return share > 0; });
    visit.EndAssistantEarly();
    Until([&] { return visit.State.Get() == AwaitingRestart; }, 60);
}

TEST_F(SEventEmployeeTest, EachSweetThatIsBroughtIsPaid) {
    // The scripted roll fixes the size of the order. With 0.99 the guest wants three sweets, which
    // is why three payments are expected.
    game->process.random.Script("OrderAmount", {0.99});
    Build(StationType::SweetBear);
    std::vector<double> paid;
    const auto paying =
        Get<SStationIncome>().Paid.Subscribe([&](const Payout& payment) { paid.push_back(payment.amount); });
    bool isServed = false;
    const auto serving = Get<MGame>().VisitorServed.Subscribe([&] { isServed = true; });
    SpendTokens();
    Machine().Quitted.Raise();
    Until([&] { return isServed; }, 300);
    // Payment is made for each sweet, not once for the order: three times 5.002624, or 15.007872
    // in all.
    EXPECT_THAT(paid, testing::ElementsAre(testing::DoubleNear(5.002624, 1e-6), testing::DoubleNear(5.002624, 1e-6),
                                           testing::DoubleNear(5.002624, 1e-6)));
}

// The first guest comes before there is anything to buy: it wants what can be made first, and waits for that.
TEST_F(SEventEmployeeTest, GuestsWaitForTheFirstSweet) {
    SpendTokens();
    Machine().Quitted.Raise();
    Pass(60);
    // This must stop the test, since front() on an empty list is undefined.
    ASSERT_FALSE(Infos<VisitorInfo>().empty());
    const VisitorInfo& guest = *Infos<VisitorInfo>().front();
    EXPECT_EQ(guest.SpeechBubble->Station(), StationType::SweetBear);
    EXPECT_GT(guest.SpeechBubble->Amount(), 0);
    bool isServed = false;
    const auto serving = Get<MGame>().VisitorServed.Subscribe([&] { isServed = true; });
    // Only now can the sweet be made. The guest has been waiting with its order since before the
    // purchase.
    Build(StationType::SweetBear);
    Until([&] { return isServed; }, 120);
}

TEST_F(SEventEmployeeTest, WorktopsOpenAtTheLevelsOfTheBay) {
    Build(StationType::SweetBear);
    const BuildingInfo& bears = *Get<MGame>().LevelNow().Buildings.at(StationType::SweetBear);
    const auto purchases = [&](int to) {
        // Each upgrade costs money, so it is refilled every time round. The assertion also ends
        // the loop: after a refused upgrade the level would stay below the target for good.
        while (bears.BuildingComponent->CurrentLvl() < to) {
            Stats().Money.Set(1e99);
            ASSERT_TRUE(Get<BuildingPurchases>().Upgrade(*bears.BuildingComponent));
        }
        Pass(1);
    };
    // Each threshold is tried from both sides: levels 1 to 9 give one worktop, 10 to 74 give two,
    // and 75 opens the third.
    EXPECT_EQ(bears.UnlockedStations(), 1);
    purchases(9);
    EXPECT_EQ(bears.UnlockedStations(), 1);
    purchases(10);
    EXPECT_EQ(bears.UnlockedStations(), 2);
    purchases(74);
    EXPECT_EQ(bears.UnlockedStations(), 2);
    purchases(75);
    EXPECT_EQ(bears.UnlockedStations(), 3);
}
