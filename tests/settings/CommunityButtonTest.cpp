#include "settings/CommunityButton.h"

#include <gtest/gtest.h>

#include "engine/widgets/Button.h"
#include "settings/SettingsPopup.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"

struct Community : testing::Test, TestPark {
    Community() { Open(); }
};

TEST_F(Community, PaysOnceAndOnlyForAVisitThatTheDeviceCouldMake) {
    auto& settings = scene->container.Get<MUI>().GetWindow<SettingsPopup>();
    settings.ContinueOpenByFade();
    Pass(1);
    auto& forum = *settings.Owner().FindNamed("Forum")->Find<Button>();
    for (const auto& [canOpen, gems] : {std::pair{false, 0}, {true, 5}, {true, 5}}) {
        process->application.showLink = [canOpen](const std::string&) { return canOpen; };
        forum.Click();
        EXPECT_EQ(Get<GameStats>().HardBalance().Get(), gems);
    }
}
