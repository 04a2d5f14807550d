#include "progression/feast/SLastStarFeast.h"

#include <gtest/gtest.h>

#include "app/benchmarks/GrownPark.h"
#include "app/player/WindowGuide.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "park/levels/Level.h"
#include "park/speech/DialogueBubble.h"
#include "settings/SettingsPopup.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

TEST(SLastStarFeast, WaitsUntilTheParkCanBeSeen) {
    GrownPark park(1, 0); // its last star has just come
    Container& container = park.CurrentLevel().In().container;
    auto& ui = container.Get<MUI>();
    const auto isSpokenOf = [&ui] {
        return std::ranges::any_of(ui.OverPark().Owner().FindAllBelow<DialogueBubble>(), [](const auto* bubble) {
            return bubble->IsActive() && bubble->_text->Text().starts_with("Every star");
        });
    };
    ui.ShowWindow<SettingsPopup>();
    for (int seconds = 0; seconds < 10; ++seconds, park.Run(1)) EXPECT_FALSE(isSpokenOf());
    container.Get<QueuedEventsController>().AbandonAllEvents(); // lessons of a park that grew in no time
    WindowGuide::Leave(ui);
    for (int looks = 0; looks < 80 && !isSpokenOf(); ++looks) park.Run(0.25); // other sights come first
    EXPECT_TRUE(isSpokenOf());
}
