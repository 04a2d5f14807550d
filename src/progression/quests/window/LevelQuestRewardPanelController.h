#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "engine/reactive/Subscription.h"

class LevelQuestMilestone;
class LevelQuestReward;
class LevelQuestRewardButton;
class MLevelQuest;
class MPool;
class Panel;
class Rect;
class Tweens;

// The reward track: a bar that fills with each rewarded quest, and a button where a step of it opens.
class LevelQuestRewardPanelController : public Component {
public:
    Ref<Rect> _buttonWidth; // as wide as the bar
    Ref<Panel> _fillingBar;
    Ref<Object> _buttonsParent, _milestonesParent; // in the middle of the bar
    TemplateOf<LevelQuestRewardButton> _button;
    TemplateOf<LevelQuestMilestone> _milestone;

    void Enable() override;
    void LateUpdate() override;
    void Disable() override;

    const std::vector<LevelQuestRewardButton*>& Buttons() const { return _allButtons; }

private:
    void Fill();
    void Clear();
    void AddStep(std::size_t step);
    void ShowStates() const;
    void UpdateBar(int amount);
    void AnimateBar(int amount);
    void UpdateMilestones(int amount) const;
    float GetFillAmount(int amount) const;
    float DiscWidth() const; // of a step, units
    int ShownAmount() const;

    friend Container;
    struct Needs {
        MLevelQuest& mLevelQuest;
        LevelQuestReward& levelQuestReward;
        MPool& mPool;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    std::vector<LevelQuestRewardButton*> _allButtons; // in the order of the steps
    std::vector<LevelQuestMilestone*> _allMilestones;
    bool _isOld = false; // another track is to be shown
    Subscriptions _opened, _filled;
};
BOOST_DESCRIBE_STRUCT(LevelQuestRewardPanelController, (),
                      (_buttonWidth, _fillingBar, _buttonsParent, _milestonesParent, _button, _milestone))
