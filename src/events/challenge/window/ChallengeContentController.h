#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "engine/motion/Tween.h"

class LevelQuestPanel;
class MAudio;
class MChallengeEvent;
class MPool;
class MVibration;
class Quest;
class Rect;
class Tweens;

// The quests of the challenge, while its window shows them: first what can be taken, then what is the furthest, then
// what was taken. A taken one slides to the end, and the others close up.
class ChallengeContentController : public Component {
public:
    Ref<Rect> _list;
    TemplateOf<LevelQuestPanel> _panel;
    float _top = 10, _spacing = 216; // units: above the first row, and from row to row
    double _slidingDelay = 0.35, _slidingDuration = 0.5;

    void Enable() override;
    void Disable() override;

    bool isLocked = false;          // nothing can be taken
    LevelQuestPanel* FirstToTake(); // brought to the top; none: there is nothing to take

private:
    void OnButtonClicked(Quest& quest, LevelQuestPanel& panel);
    void MoveTo(std::size_t from, std::size_t to);
    float PlaceOf(std::size_t row) const { return -_top - _spacing * static_cast<float>(row); }

    friend Container;
    struct Needs {
        MChallengeEvent& mChallengeEvent;
        MPool& mPool;
        Tweens& tweens;
        MAudio& mAudio;
        MVibration& mVibration;
    };
    Given<Needs> _needs;
    std::vector<LevelQuestPanel*> _panels; // from top to bottom
    Tween _sliding;
};
BOOST_DESCRIBE_STRUCT(ChallengeContentController, (), (_list, _panel, _top, _spacing, _slidingDelay, _slidingDuration))
