#include "park/smalltalk/SMoreVisitorsDialogue.h"

#include <gtest/gtest.h>

#include "core/stats/LevelStats.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/widgets/Rect.h"
#include "meta/StreetPark.h"
#include "park/speech/DialogueBubble.h"
#include "ui/base/MUI.h"

namespace {

struct SMoreVisitorsDialogueTest : StreetPark {
    bool IsSaid() {
        const auto bubbles = Get<MUI>().OverPark().Owner().FindAllBelow<DialogueBubble>();
        return std::ranges::any_of(bubbles, [](const DialogueBubble* bubble) {
            return bubble->IsActive() && bubble->Type() == DialogueBubbleType::MetaDialogue;
        });
    }
    int SecondsUntilSaid(int most) {
        for (int seconds = 0; seconds < most; ++seconds, park.Run(1))
            if (IsSaid()) return seconds;
        return most;
    }
};

TEST_F(SMoreVisitorsDialogueTest, WhoHasNoWorkAsksForGuestsThatWaitForIdeas) {
    Get<LevelStats>().Money.Set(0);
    EXPECT_EQ(SecondsUntilSaid(60), 60) << "nobody could pay them yet";
    Get<LevelStats>().Money.Set(1e99);
    const auto& offered = Get<MLevelUpgrades>().LevelUpgradeSaveLoader().UncompletedUpgrades;
    while (Get<MLevelUpgrades>().Buy(*offered.front())) continue; // so that they are in sight
    EXPECT_LE(SecondsUntilSaid(60), 1);
    park.Run(6);
    EXPECT_GT(SecondsUntilSaid(300), 100) << "not again soon";
}

} // namespace
