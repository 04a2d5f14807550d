#include <gtest/gtest.h>

#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "app/player/WindowGuide.h"
#include "events/challenge/MChallengeEvent.h"
#include "events/challenge/window/ChallengeContentController.h"
#include "events/challenge/window/ChallengeEventPopup.h"
#include "events/challenge/window/ChallengeEventUIMediator.h"
#include "events/screen/OpenEventButton.h"
#include "park/levels/Level.h"
#include "progression/quests/Quest.h"
#include "progression/quests/window/LevelQuestPanel.h"
#include "progression/quests/window/LevelQuestPanelButton.h"
#include "saves/PrefsManager.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/fade/FadeScreen.h"
#include "ui/queue/QueuedEventsController.h"

namespace {

struct ChallengeLessons : testing::Test {
    GrownPark park{1, 0};
    MUI& ui = Get<MUI>();
    MChallengeEvent& event = Get<MChallengeEvent>();
    ChallengeEventPopup& popup = ui.GetWindow<ChallengeEventPopup>();
    const OpenEventButton& button = Get<ChallengeEventUIMediator>().Button();

    template <class T>
    T& Get() {
        return park.CurrentLevel().In().container.Get<T>();
    }
    ChallengeLessons() {
        event.Timer().ForceStateForDebug(ChallengeEventState::Inactive);
        Get<QueuedEventsController>().AbandonAllEvents(); // much is new in such a park
        park.Run(1);
        event.Timer().ForceStateForDebug(ChallengeEventState::Active);
    }
    bool IsLit() { return ui.GetWindow<FadeScreen>().IsOpened.Get(); }
    void FinishAQuest() {
        Quest& quest = *event.CurrentQuests()[1];
        SerializedQuestData done = quest.Progress();
        done.GainedAmount = quest.RequiredAmount();
        quest.Init(done);
        quest.Completed.Raise(&quest);
    }
    // The player does what the light is on, and leaves all else that is new in such a park.
    void PlayUntil(const std::function<bool()>& holds) {
        const WindowGuide player(*SensiblePlayer::FindPark(*park.game));
        for (int i = 0; i < 200 && !holds(); ++i) {
            park.Run(0.5);
            player.Leave();
            if (!holds()) player.GoWhereTheLightIs();
        }
        ASSERT_TRUE(holds());
    }
    void Until(const std::function<bool()>& holds) {
        for (int i = 0; i < 100 && !holds(); ++i) park.Run(0.1);
        ASSERT_TRUE(holds());
    }
    bool IsPointedAt() const { return button.Owner().FindBelow<UIArrow>() != nullptr; }
    void TakeTheReward() {
        Until([this] { return IsLit(); });
        EXPECT_EQ(event.Progress().AmountOfGotReward().Get(), 0);
        popup.CloseByButton();
        park.Run(0.5);
        EXPECT_TRUE(popup.IsOpened.Get());
        popup.ContentController().FirstToTake()->Button().Clicked.Raise();
        EXPECT_EQ(event.Progress().AmountOfGotReward().Get(), 1);
        Until([this] { return !IsLit(); });
        popup.CloseByButton();
        Until([this] { return !popup.IsOpened.Get(); });
    }
};

TEST_F(ChallengeLessons, TheArrowComesWithTheButtonAndStaysUntilThatIsTapped) {
    EXPECT_FALSE(IsPointedAt());
    PlayUntil([this] { return IsPointedAt(); });
    EXPECT_TRUE(Get<PrefsManager>().HasKey("pref_challenge_event_tutor_ended"));
    park.Run(20);
    EXPECT_TRUE(IsPointedAt());
    button.Clicked().Raise();
    EXPECT_FALSE(IsPointedAt());
}

TEST_F(ChallengeLessons, TheFirstRewardIsTakenInTheLight) {
    PlayUntil([this] { return IsPointedAt(); });
    FinishAQuest();
    PlayUntil([this] { return popup.IsOpened.Get(); });
    popup.CloseByButton(); // a hasty finger, while it still comes
    TakeTheReward();
    EXPECT_FALSE(Get<QueuedEventsController>().HasCurrentEvent());
}

TEST_F(ChallengeLessons, InItsWindowTheFirstRewardIsLitAtOnce) {
    PlayUntil([this] { return IsPointedAt(); });
    button.Clicked().Raise();
    Until([this] { return popup.IsOpened.Get(); });
    FinishAQuest();
    TakeTheReward();
}

TEST_F(ChallengeLessons, TheLightOnItsButtonGoesWithTheChallenge) {
    PlayUntil([this] { return IsPointedAt(); });
    button.Clicked().Raise();
    Until([this] { return popup.IsOpened.Get(); });
    popup.CloseByButton();
    Until([this] { return !popup.IsOpened.Get(); });
    FinishAQuest();
    Until([this] { return IsLit(); });
    event.Timer().ForceStateForDebug(ChallengeEventState::Inactive);
    park.Run(0.5);
    EXPECT_FALSE(IsLit());
}

} // namespace
