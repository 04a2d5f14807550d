#pragma once
#include "core/pool/PooledBehaviour.h"

class CanvasGroup;
class Label;
class Rect;
class SparkleBurst;
class Tweens;

// On the reward track, between two steps: how many quests of that stretch are done.
class LevelQuestMilestone : public PooledBehaviour {
public:
    Label* _label = nullptr;
    CanvasGroup* _group = nullptr;                // steps back while another one swells
    Object* _whole = nullptr;                     // swells as another quest is done
    Object* _bar = nullptr;                       // behind the label, once the player is there:
    Rect *_filling = nullptr, *_gained = nullptr; // the latter shows beyond the other until that has come up
    SparkleBurst* _splash = nullptr;              // as it has

    void SetMilestoneAmount(int startOffset, int maxAmount); // the quests where the stretch begins and ends
    void UpdateLabel(int currentAmount);
    void FillTo(int currentAmount, double seconds); // UpdateLabel follows

private:
    void ComeToRest() const;
    int DoneOf(int currentAmount) const;
    float ShareOf(int currentAmount) const;

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    int _startOffset = 0, _length = 1;
    float _share = 0; // of its quests, as its bar shows
};
BOOST_DESCRIBE_STRUCT(LevelQuestMilestone, (PooledBehaviour),
                      (_label, _group, _whole, _bar, _filling, _gained, _splash))
