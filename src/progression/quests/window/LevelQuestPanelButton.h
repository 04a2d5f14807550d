#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Object.h"
#include "progression/quests/window/LevelQuestPanelState.h"

struct LevelQuestPanelButtonVisual {
    LevelQuestPanelState State = LevelQuestPanelState::None; // that one: the quest runs, and leads nowhere
    Object* Visual = nullptr; // shown in that state; where it can be pressed, it is a button
};
BOOST_DESCRIBE_STRUCT(LevelQuestPanelButtonVisual, (), (State, Visual))

// The button of a quest's card: leads to what the quest is about, claims its reward, or tells that it was taken.
class LevelQuestPanelButton : public Component {
public:
    std::vector<LevelQuestPanelButtonVisual> _visuals;

    Signal<> Clicked;

    void Wake() override;
    void SwitchTo(LevelQuestPanelState state);

private:
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(LevelQuestPanelButton, (), (_visuals))
