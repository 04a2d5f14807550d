#pragma once
#include <functional>
#include <map>

#include "core/pool/PooledBehaviour.h"
#include "engine/reactive/Subscription.h"
#include "engine/widgets/drawing/Tone.h"
#include "progression/quests/window/LevelQuestPanelState.h"

class Image;
class Label;
class LevelQuestPanelButton;
class MPool;
class Panel;
class Quest;
class Rect;
class SimpleRewardIcon;
class Templates;

struct LevelQuestBarColors {
    Gradient Bar;
    Color Rim{0}; // round the letters on it
};
BOOST_DESCRIBE_STRUCT(LevelQuestBarColors, (), (Bar, Rim))

// A quest's card: what to do, how far it is, what it pays.
class LevelQuestPanel : public PooledBehaviour {
public:
    Label* _description = nullptr;
    Image* _questIcon = nullptr;
    Panel* _bar = nullptr;
    Label* _barLabel = nullptr;
    Rect* _rewardIcon = nullptr; // place of the icon
    Label* _rewardLabel = nullptr;
    LevelQuestPanelButton* _button = nullptr;
    std::map<LevelQuestPanelState, LevelQuestBarColors> _stateColors;

    void Show(const Quest& quest, std::function<void()> onButton); // and follows how it gets on
    void SwitchTo(LevelQuestPanelState state);
    LevelQuestPanelState State() const { return _state; }
    LevelQuestPanelButton& Button() const { return *_button; }

    void OnReturnToPool() override;

private:
    void UpdateProgress(const Quest& quest);

    friend Container;
    struct Needs {
        Templates& templates;
        MPool& mPool;
    };
    Given<Needs> _needs;
    LevelQuestPanelState _state = LevelQuestPanelState::None;
    SimpleRewardIcon* _reward = nullptr;
    Subscriptions _shown;
};
BOOST_DESCRIBE_STRUCT(LevelQuestPanel, (PooledBehaviour),
                      (_description, _questIcon, _bar, _barLabel, _rewardIcon, _rewardLabel, _button, _stateColors))
