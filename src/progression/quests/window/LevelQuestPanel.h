#pragma once
#include <functional>
#include <map>
#include <vector>

#include "core/pool/PooledBehaviour.h"
#include "engine/reactive/Subscription.h"
#include "engine/widgets/drawing/Tone.h"
#include "progression/quests/window/LevelQuestPanelState.h"

class GemPromise;
class Image;
class Label;
class LevelQuestPanelButton;
class MPool;
class OutfitsConfig;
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
    std::vector<Rect*> _rewardIcons; // places of the icon: it may stand on what changes with the state
    std::vector<Label*> _rewardLabels;
    bool _isOfChallenge = false;  // which writes rewards in a way of its own
    Label* _rewardName = nullptr; // of what its picture alone doesn't tell; may be missing
    LevelQuestPanelButton* _button = nullptr;
    std::map<LevelQuestPanelState, LevelQuestBarColors> _stateColors;

    using Reaction = std::function<void()>;
    void Show(const Quest& quest, Reaction onButton); // and how it gets on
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
        const GemPromise& gemPromise;
        const OutfitsConfig& outfitsConfig;
    };
    Given<Needs> _needs;
    LevelQuestPanelState _state = LevelQuestPanelState::None;
    bool _leadsOn = false; // while the quest runs
    std::vector<SimpleRewardIcon*> _rewards;
    Subscriptions _shown;
};
BOOST_DESCRIBE_STRUCT(LevelQuestPanel, (PooledBehaviour),
                      (_description, _questIcon, _bar, _barLabel, _rewardIcons, _rewardLabels, _isOfChallenge,
                       _rewardName, _button, _stateColors))
