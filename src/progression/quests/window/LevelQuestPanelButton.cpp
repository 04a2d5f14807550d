/*
 * Joins the clicks of the buttons among its visuals into one Clicked signal, and shows the visual
 * of the given state.
 */
#include "progression/quests/window/LevelQuestPanelButton.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"

static const ContentKind<LevelQuestPanelButton> levelQuestPanelButtonKind;

void LevelQuestPanelButton::Wake() {
    for (const auto& [state, visual] : _visuals)
        if (auto* button = visual->Find<Button>())
            _lifetime.Add(button->Clicked.Subscribe([this] { Clicked.Raise(); }));
}

void LevelQuestPanelButton::SwitchTo(LevelQuestPanelState state) {
    // Hiding comes first: an object listed for two states could otherwise be hidden again after it
    // was shown.
    for (const auto& [shownIn, visual] : _visuals)
        if (shownIn != state) visual->SetActive(false);
    for (const auto& [shownIn, visual] : _visuals)
        if (shownIn == state) visual->SetActive(true); // it may be the same in several
}
