#pragma once
#include "core/pool/PooledBehaviour.h"

class Label;

// On the reward track, between two steps: how many quests of that stretch are done.
class LevelQuestMilestone : public PooledBehaviour {
public:
    Label* _label = nullptr;

    void SetMilestoneAmount(int startOffset, int maxAmount); // the quests where the stretch begins and ends
    void UpdateLabel(int currentAmount);

private:
    int _startOffset = 0, _maxAmount = 0;
};
BOOST_DESCRIBE_STRUCT(LevelQuestMilestone, (PooledBehaviour), (_label))
