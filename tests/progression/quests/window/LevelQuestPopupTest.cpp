/*
 * Plays the quest window in a simulated park: widgets are clicked, game time passes, and the
 * results are read from labels, window states and the event queue. Begin has to come first, since
 * it builds the reception, opens the park and loads the quests from fixed configs. Do then
 * finishes quests by writing their data, while OpenPopup and Press take the player's way through
 * the buttons. The popup and the windows that follow it take turns in one queue, so several tests
 * also ask whether that queue was left free.
 */
#include "progression/quests/window/LevelQuestPopup.h"

#include <gtest/gtest.h>

#include "core/stats/GameStats.h"
#include "economy/boosters/MBoosters.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/screen/GameScreen.h"
#include "progression/map/BusinessGrowthPopup.h"
#include "progression/map/LevelUpPopup.h"
#include "progression/quests/MLevelQuest.h"
#include "progression/quests/track/LevelQuestReward.h"
#include "progression/quests/window/LevelQuestButton.h"
#include "progression/quests/window/LevelQuestContentController.h"
#include "progression/quests/window/LevelQuestMilestone.h"
#include "progression/quests/window/LevelQuestPanel.h"
#include "progression/quests/window/LevelQuestRewardButton.h"
#include "progression/quests/window/LevelQuestRewardPanelController.h"
#include "progression/quests/window/LevelQuestUIMediator.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/queue/LockableButton.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/screen/ScreenButton.h"
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"

namespace {

// The references are bound in the order of their declaration, so ui has to stand before popup and
// button, which are looked up through it.
struct LevelQuestPopupTest : testing::Test, TestPark {
    MLevelQuest& quests = scene->container.Get<MLevelQuest>();
    LevelQuestUIMediator& mediator = Rule<LevelQuestUIMediator>();
    QueuedEventsController& queue = scene->container.Get<QueuedEventsController>();
    MUI& ui = scene->container.Get<MUI>();
    LevelQuestPopup& popup = ui.GetWindow<LevelQuestPopup>();
    LevelQuestButton& button = *ui.GetWindow<GameScreen>().Button("Quest").Owner().Find<LevelQuestButton>();

    // A park that was known already when the game started.
    void Begin(int receptionLevel = 6) {
        LevelProgression& progression = level->Owner().AddChild("Progression").Add<LevelProgression>();
        level->_levelProgression = progression;
        BuildingInfo& reception = Build({.type = StationType::Reception, .level = receptionLevel});
        for (const int stars : {0, 99}) {
            auto& zone = progression._buildingUnlockDatas.emplace_back();
            zone.MaxLevel = 25;
            zone.LevelProgressionBuildingInfos = {reception.Owner().Add<LevelProgressionBuildingInfo>()};
            progression._levelStarsDatas.push_back({stars});
        }
        Open();
        // Asking for more than 0.1 seconds as well keeps the wait from ending before the greeting
        // has entered the queue.
        Until([&] { return Now() > 0.1 && !queue.HasCurrentEvent(); }); // the player was greeted
        config._levelQuestConfig = "config/quests/AquaResort";
        config._levelQuestRewardConfig = "config/tracks/BlastAwayBay";
        // The configs were replaced after the park had opened, so quests and mediator have to wake
        // again. The mediator is taken down before the quests change and wakes after them, so that
        // it meets the new list.
        mediator.OnDestroy();
        quests.Wake();
        mediator.Wake();
        Pass(0.1);
    }
    // Places count through the whole list, in which a claimed quest keeps its place; ShownQuests,
    // in contrast, shrinks with a claim.
    Quest& At(std::size_t place) const { return *quests.CurrentQuests().at(place); }
    // Finishes a quest by initialising it again with the gained amount equal to the required one.
    // A test that depends on the Completed signal raises it by hand.
    static void Do(Quest& quest) {
        SerializedQuestData done = quest.Progress();
        done.GainedAmount = done.RequiredAmount;
        quest.Init(done);
    }
    void OpenPopup() {
        button._openLockableButton->OnClick().Raise();
        Pass(0.5);
        ASSERT_TRUE(popup.IsOpened.Get());
    }
    const std::vector<LevelQuestPanel*>& Panels() const { return popup.ContentController().Panels(); }
    // The panel number counts the visible cards from the top, so it differs from the quest's place
    // once a quest above was claimed.
    void Press(std::size_t panel, const char* name) const {
        Panels().at(panel)->Owner().FindNamed(name)->Find<Button>()->Click();
    }
    std::vector<std::string> Asked() const { // from top to bottom
        std::vector<std::string> asked;
        for (const LevelQuestPanel* panel : Panels()) asked.push_back(panel->_description->Text());
        return asked;
    }
    std::vector<std::string> Descriptions(const std::vector<std::size_t>& places) const {
        std::vector<std::string> all;
        for (const std::size_t place : places) all.push_back(At(place).Description());
        return all;
    }
};

TEST_F(LevelQuestPopupTest, AClaimedCardMakesRoomForTheNextQuestAndPaysOnce) {
    Begin();
    for (const std::size_t done : {1, 2}) Do(At(done));
    // Quest 1 is claimed before the popup opens, so the three cards show quests 0, 2 and 3.
    ASSERT_TRUE(quests.Claim(At(1)));
    OpenPopup();
    EXPECT_EQ(Asked(), Descriptions({0, 2, 3}));
    EXPECT_EQ(Panels()[1]->State(), LevelQuestPanelState::Completed);

    const int got = quests.GotRewardQuestAmount().Get();
    // Card 1 holds quest 2. Once that is claimed, quest 3 moves up and quest 4 takes the last
    // card.
    Press(1, "Claim");
    EXPECT_TRUE(At(2).WasRewardGot());
    EXPECT_EQ(Asked(), Descriptions({0, 3, 4}));
    Press(0, "Go"); // a hasty finger: the cards still move
    Pass(1);
    EXPECT_TRUE(popup.IsOpened.Get());
    EXPECT_EQ(quests.GotRewardQuestAmount().Get(), got + 1);
    EXPECT_EQ(popup._progressLabel->Text(), fmt::format("{}/{}", got + 1, quests.CurrentQuests().size()));
}

TEST_F(LevelQuestPopupTest, GoLeadsToTheUpgradesAndTheScreenIsFreeAfterwards) {
    Begin();
    ASSERT_EQ(At(0).Name(), "AddEmployeeQuest");
    stats.Station(StationType::Slide).UpgradedLevelNumber.Set(1);
    stats.Money.Set(1e6);
    auto& upgrades = scene->container.Get<MLevelUpgrades>();
    upgrades.Buy(*upgrades.LevelUpgradeSaveLoader().UncompletedUpgrades.front()); // the player knows the way
    game->ActiveStations.Set(2);
    Pass(1);
    OpenPopup();
    EXPECT_TRUE(queue.IsCurrentEventGlobal());
    Press(0, "Go");
    // This press comes while the first is still being carried out. If it put another event into
    // the queue, the last expectation would fail.
    Press(0, "Go");
    Pass(0.5);
    auto& screen = ui.GetWindow<LevelUpgradeScreen>();
    EXPECT_FALSE(popup.IsOpened.Get());
    ASSERT_TRUE(screen.IsOpened.Get());
    screen.Close();
    EXPECT_FALSE(queue.HasCurrentEvent());
}

TEST_F(LevelQuestPopupTest, GoLeadsNowhereOrBackToThePark) {
    Begin();
    // The buff quest leaves the popup open and the queue taken, while the money quest closes the
    // popup and frees the queue. As the popup is still open after the first case, the second does
    // not open it again.
    for (const auto& [name, stays] : {std::pair{"UpgradeGlobalBuffQuest", true}, {"EarnMoneyFloatQuest", false}}) {
        if (!popup.IsOpened.Get()) OpenPopup();
        const auto& all = quests.CurrentQuests();
        const Quest& quest = **std::ranges::find(all, name, [](const auto& it) { return it->Name(); });
        popup.ContentController().QuestZoomingClicked.Raise(&quest);
        Pass(0.5);
        EXPECT_EQ(popup.IsOpened.Get(), stays) << name;
        EXPECT_EQ(queue.HasCurrentEvent(), stays) << name;
    }
}

TEST_F(LevelQuestPopupTest, AskedForTwiceItComesBackOnceItHasLedIntoThePark) {
    Begin();
    // The held queue lets both clicks arrive before either of them is played.
    queue.Hold();
    for (int i = 0; i < 2; ++i) button._openLockableButton->OnClick().Raise();
    queue.GoOn();
    Pass(0.5);
    popup.CloseByFade();
    // Stands for the end of the camera's trip to a quest, after which the popup has to come back.
    scene->container.Get<MCamera>().QuestCameraMover().Zoomed.Raise();
    Pass(1);
    EXPECT_TRUE(popup.IsOpened.Get());
    popup.ClosedClicked.Raise();
    Pass(0.5);
    EXPECT_FALSE(queue.HasCurrentEvent()) << "nothing on the screen could be used any more";
}

TEST_F(LevelQuestPopupTest, TheWayToTheNextParkOpensAfterTheLastReward) {
    Begin();
    bool isOpen = false;
    mediator.ShouldOpenLevelUpScreen.Subscribe([&] { isOpen = true; }).ForGood();
    for (const auto& quest : quests.CurrentQuests()) Do(*quest);
    while (quests.ShownQuests().size() > 1) quests.Claim(*quests.ShownQuests().front());
    EXPECT_TRUE(button.Owner().IsActive());
    OpenPopup();
    // The spacing leads downwards and is negative, so its negative is the height of one row.
    EXPECT_EQ(popup._cardsRect->Size().y, -popup.ContentController()._spacingY) << "as high as the only card left";
    Press(0, "Claim"); // the track's prizes wait for the next park
    // With the queue held, three seconds show that the way to the next park waits for its turn
    // instead of being opened by the claim itself.
    queue.Hold();
    Pass(3);
    EXPECT_FALSE(isOpen);
    queue.GoOn();
    Pass(0.5);
    EXPECT_TRUE(isOpen);
    EXPECT_FALSE(popup.IsOpened.Get());
    EXPECT_TRUE(ui.GetWindow<BusinessGrowthPopup>().IsOpened.Get()) << "it has its turn";
    EXPECT_FALSE(button.Owner().IsActive());
}

TEST_F(LevelQuestPopupTest, ThePlainWayToTheNextParkOpensOnceAllIsTaken) {
    Begin();
    Get<GameStats>().SetLevelNumber(7);
    game->LevelCompleted.Set(true);
    for (const auto& quest : quests.CurrentQuests()) Do(*quest);
    while (quests.ShownQuests().size() > 1) quests.Claim(*quests.ShownQuests().front());
    auto& way = ui.GetWindow<LevelUpPopup>();
    // In the first round one reward is still waiting and the level-up button is hidden. The claim
    // at the end of that round takes it, so the second round finds the button.
    for (const bool isOpen : {false, true}) {
        way.Open();
        EXPECT_EQ(way._levelUpButton->Owner().IsActive(), isOpen);
        std::string parks;
        // Puts "!" behind the number of the active toggle: with level number 7 the middle one of
        // the five reads "8!".
        for (const auto& park : way._mapProgressToggles)
            parks += park->_number->Text() + (park->_activeMark->IsActive() ? "! " : " ");
        EXPECT_EQ(parks, "6 7 8! 9 10 ");
        way.Close();
        if (!isOpen) quests.Claim(*quests.ShownQuests().front());
    }
}

TEST_F(LevelQuestPopupTest, TheTrackFillsAndItsOpenStepsCanBeTaken) {
    Begin();
    const LevelQuestReward& track = scene->container.Get<LevelQuestReward>();
    const auto opens = static_cast<std::size_t>(track.ThresholdOf(0));
    for (std::size_t i = 0; i < opens; ++i) Do(At(i));
    // Leaves one finished quest unclaimed. With a threshold of 3, quests 0 and 1 would be claimed
    // here and quest 2 would be on the top card. Adding 1 to i, instead of taking 1 from opens,
    // keeps an unsigned 0 from wrapping round.
    for (std::size_t i = 0; i + 1 < opens; ++i) quests.Claim(At(i));
    OpenPopup();
    auto& panel = *popup.Owner().FindBelow<LevelQuestRewardPanelController>();
    const LevelQuestRewardButton& first = *panel.Buttons().front();
    const auto* count = panel.Owner().FindBelow<LevelQuestMilestone>();
    first._button->Click();
    EXPECT_EQ(track.StateOf(0), LevelQuestRewardState::Locked);
    EXPECT_EQ(count->_label->Text(), fmt::format("{}/{}", opens - 1, opens));

    Press(0, "Claim");
    Pass(2);
    EXPECT_EQ(first.State(), LevelQuestRewardState::Available);
    EXPECT_EQ(count->_label->Text(), fmt::format("{0}/{0}", opens));
    // The bar counts steps and not quests: the first step reached fills 1 / Steps, whatever its
    // threshold.
    EXPECT_FLOAT_EQ(panel._fillingBar->_fill, 1 / static_cast<float>(track.Steps()));
    const BoosterBase& prize = Get<MBoosters>().GetBooster(BoosterType::TimeAccelerator);
    const int had = prize.Amount();
    first._button->Click();
    EXPECT_EQ(prize.Amount(), had + 1);
    EXPECT_EQ(first.State(), LevelQuestRewardState::Completed);
}

TEST_F(LevelQuestPopupTest, TheButtonShowsTheFirstQuestWhoseRewardWaits) {
    Begin();
    // Quest 1 is done first, and yet the button keeps the text of quest 0, which stands before it.
    // The text moves on to quest 1 when quest 0 is claimed, not when it is done.
    for (const std::size_t next : {1, 0}) {
        Do(At(next));
        At(next).Completed.Raise(&At(next));
        EXPECT_EQ(button._description->Text(), At(0).Description());
    }
    quests.Claim(At(0));
    EXPECT_EQ(button._description->Text(), At(1).Description());
}

TEST_F(LevelQuestPopupTest, TheButtonComesWithTheReceptionAndUnfoldsForAFinishedQuest) {
    Begin(5);
    EXPECT_FALSE(button.Owner().IsActive());
    stats.Station(StationType::Reception).UpgradedLevelNumber.Set(6);
    Pass(0.5);
    ASSERT_TRUE(button.Owner().IsActive());
    EXPECT_EQ(button._description->Text(), At(0).Description());

    const float unfolded = button._back->Size().x;
    button._changeLengthButton->Click();
    Pass(0.5);
    EXPECT_LT(button._back->Size().x, unfolded / 2);
    // A hundred more employees finish quest 0, and the button has to unfold by itself to exactly
    // its earlier width.
    stats.EmployeeAmount.Set(stats.EmployeeAmount.Get() + 100);
    Pass(1);
    EXPECT_TRUE(At(0).IsCompleted());
    EXPECT_EQ(button._back->Size().x, unfolded);
}

} // namespace
