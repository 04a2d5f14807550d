/*
 * Lets a grown park complete its level while the settings window covers it, and expects the speech
 * bubble about the stars only after that window has closed.
 */
#include "progression/stars/SLastStarFeast.h"

#include <gtest/gtest.h>

#include "app/GrownPark.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/speech/DialogueBubble.h"
#include "settings/SettingsPopup.h"
#include "ui/base/MUI.h"

TEST(SLastStarFeast, WaitsUntilTheParkCanBeSeen) {
    GrownPark park(1, 0);
    park.Run(30);
    park.LookFromAfar();
    Container& container = park.CurrentLevel().In().container;
    auto& ui = container.Get<MUI>();
    const auto isSpokenOf = [&ui] {
        return std::ranges::any_of(ui.OverPark().Owner().FindAllBelow<DialogueBubble>(), [](const auto* bubble) {
            return bubble->IsActive() && bubble->_text->Text().starts_with("Every star");
        });
    };
    ui.ShowWindow<SettingsPopup>();
    // Set to false first, so that true is a change even if the park had already completed its
    // level.
    container.Get<MGame>().LevelCompleted.Set(false);
    container.Get<MGame>().LevelCompleted.Set(true);
    park.Run(10);
    EXPECT_FALSE(isSpokenOf());
    ui.CloseWindow<SettingsPopup>();
    park.Run(3);
    EXPECT_TRUE(isSpokenOf());
}
