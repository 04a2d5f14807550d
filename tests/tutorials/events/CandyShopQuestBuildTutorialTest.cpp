#include <gtest/gtest.h>

#include "candyshop/SweetBay.h"
#include "candyshop/machine/visit/CandyMachineGameCycle.h"
#include "candyshop/window/CandyShopEventPopup.h"
#include "candyshop/window/CandyShopUIMediator.h"
#include "engine/widgets/Button.h"
#include "events/screen/OpenEventButton.h"
#include "park/introduction/SWorldArrow.h"
#include "park/speech/PlayerDialogueScreen.h"
#include "ui/base/MUI.h"
#include "ui/fade/FadeScreen.h"

// After the first grabs: what the player's character says, the way to the quests, and from there to the first sweet.
TEST(CandyShopQuestBuildTutorialTest, LeadsToTheQuestsAndToTheFirstSweet) {
    SweetBay player;
    player.Prefs().SetInt("CandyShopQuestTutorialShown", 0);
    player.GoThere();
    const MUI& ui = player.Get<MUI>();
    auto& quests = ui.GetWindow<CandyShopEventPopup>();
    auto& words = ui.GetWindow<PlayerDialogueScreen>();
    const auto isLit = [&] { return ui.GetWindow<FadeScreen>().IsOpened.Get(); };

    player.Get<CandyMachineGameCycle>().Quitted.Raise();
    player.Until([&] { return words.IsOpened.Get(); }, 5);
    EXPECT_EQ(player.Prefs().GetInt("CandyShopQuestTutorialShown"), 1) << "never twice";
    EXPECT_FALSE(player.CanTapABuilding()) << "the quests come first";
    player.Until(
        [&] {
            words._clickedBack->Click();
            return isLit();
        },
        20);
    player.Until(
        [&] {
            player.Get<CandyShopUIMediator>().Button().Clicked().Raise();
            return quests.IsOpened.Get();
        },
        5);

    player.Pass(0.3);
    quests._closeButton->Click();
    quests._enterButton->Click();
    player.Pass(1);
    ASSERT_TRUE(quests.IsOpened.Get() && player.IsThere()) << "nobody leaves before they have seen the quests";
    player.Until(
        [&] {
            quests._bigButton->Click();
            return quests._closeButton->IsUsable();
        },
        10);
    quests._closeButton->Click();
    player.Until([&] { return !quests.IsOpened.Get(); }, 5);

    EXPECT_TRUE(player.CanTapABuilding());
    const auto& arrows = *player.FindPark()->In().Root().FindBelow<SWorldArrow>();
    EXPECT_TRUE(arrows.IsShown(WorldArrowUsage::NextStep));
    player.Sweet(StationType::SweetBear).UpgradedLevelNumber.Set(1);
    EXPECT_FALSE(arrows.IsShown(WorldArrowUsage::NextStep));
}
