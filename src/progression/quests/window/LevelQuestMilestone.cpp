#include "progression/quests/window/LevelQuestMilestone.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"

static const ContentKind<LevelQuestMilestone> levelQuestMilestoneKind;

void LevelQuestMilestone::SetMilestoneAmount(int startOffset, int maxAmount) {
    _startOffset = startOffset;
    _maxAmount = maxAmount;
}

void LevelQuestMilestone::UpdateLabel(int currentAmount) {
    const int length = _maxAmount - _startOffset;
    const int done = std::clamp(currentAmount - _startOffset, 0, length);
    _label->SetText(std::to_string(done) + '/' + std::to_string(length));
}
