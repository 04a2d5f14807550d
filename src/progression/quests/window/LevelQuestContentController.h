#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/reactive/Signal.h"

class LevelQuestPanel;
class MAudio;
class MLevelQuest;
class MPool;
class MVibration;
class Quest;
class Tweens;

// The cards of the quests that come next. A claimed one slides out, the others move up, and the next comes from below.
class LevelQuestContentController : public Component {
public:
    Ref<Object> _panelParent;
    TemplateOf<LevelQuestPanel> _panel;
    float _originY = 0, _spacingY = 0; // units: where the first card is, and how much higher each other one
    float _exclusionDur = 1;           // seconds that a claimed card slides,
    float _exclusionOvershoot = 2;     // first a little back
    float _verticalMotionDur = 0.5f;   // seconds that the others move up,
    float _verticalMotionDelay = 0.3f; // later
    BezierEase _verticalMotionEase = BezierEase::InOutSine;

    Signal<const Quest*> RewardClicked;
    Signal<const Quest*> QuestZoomingClicked; // the player wants to be led to what it is about

    void Enable() override;
    void Disable() override;

    const std::vector<LevelQuestPanel*>& Panels() const { return _panels; } // from top to bottom

private:
    void AddPanel(Quest& quest);
    void OnButtonClicked(Quest& quest, LevelQuestPanel& panel);
    void Claim(Quest& quest, LevelQuestPanel& panel);
    void MoveOn(LevelQuestPanel& claimed, std::size_t slot);
    void Spring(LevelQuestPanel& panel, double after);
    float PlaceOf(std::size_t slot) const { return _originY + _spacingY * static_cast<float>(slot); }

    friend Container;
    struct Needs {
        MLevelQuest& mLevelQuest;
        MPool& mPool;
        Tweens& tweens;
        MAudio& mAudio;
        MVibration& mVibration;
    };
    Given<Needs> _needs;
    std::vector<LevelQuestPanel*> _panels;
    LevelQuestPanel* _leaving = nullptr; // slides out
    Tween _transformationTween;
};
BOOST_DESCRIBE_STRUCT(LevelQuestContentController, (),
                      (_panelParent, _panel, _originY, _spacingY, _exclusionDur, _exclusionOvershoot,
                       _verticalMotionDur, _verticalMotionDelay, _verticalMotionEase))
