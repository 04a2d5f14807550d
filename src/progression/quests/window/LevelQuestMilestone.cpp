/*
 * Shows how far one stretch of the quest count is done, as a label and a bar, and animates a gain.
 * SetMilestoneAmount must come first, as the other amounts are measured against its bounds. FillTo
 * compares the new share with _share, moves the bar, and leaves the label to UpdateLabel.
 */
#include "progression/quests/window/LevelQuestMilestone.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<LevelQuestMilestone> levelQuestMilestoneKind;

static void SetWidth(Rect& part, float share) {
    Anchors anchors = part.GetAnchors();
    anchors.high.x = share;
    part.SetAnchors(anchors);
}

void LevelQuestMilestone::SetMilestoneAmount(int startOffset, int maxAmount) {
    _startOffset = startOffset;
    _length = maxAmount - startOffset;
    ComeToRest();
}

void LevelQuestMilestone::ComeToRest() const {
    Tweens& tweens = _needs->tweens;
    tweens.Kill(*_group);
    tweens.Kill(*_whole);
    tweens.Kill(*_filling);
    _group->_alpha = 1;
    _whole->SetLocalScale(Vec3(1));
}

int LevelQuestMilestone::DoneOf(int currentAmount) const {
    // For a stretch from 5 to 8, an amount of 7 gives 2, 4 gives 0 and 12 gives 3.
    return std::clamp(currentAmount - _startOffset, 0, _length);
}

float LevelQuestMilestone::ShareOf(int currentAmount) const {
    // An empty stretch divides by 1 and gives 0.
    return static_cast<float>(DoneOf(currentAmount)) / static_cast<float>(std::max(_length, 1));
}

void LevelQuestMilestone::UpdateLabel(int currentAmount) {
    const int done = DoneOf(currentAmount);
    _label->SetText(std::to_string(done) + '/' + std::to_string(_length));
    _bar->SetActive(currentAmount >= _startOffset);
    _share = ShareOf(currentAmount);
    for (Rect* part : {_filling, _gained}) SetWidth(*part, _share);
}

void LevelQuestMilestone::FillTo(int currentAmount, double seconds) {
    static constexpr float Large = 1.65f;                               // it stays on the track's ground
    static constexpr double Swells = 0.15, Stays = 0.4, Settles = 0.25; // seconds
    static constexpr double StepsBack = 0.05, Returns = 0.15;           // seconds: only then there is room to swell
    Tweens& tweens = _needs->tweens;
    ComeToRest();
    const float share = ShareOf(currentAmount);
    // Nothing is gained here, so it fades out while another one swells. With 0.5 s of filling it
    // starts to come back at 1.2 s, when the other has settled: 0.05 + 0.5 + 0.4 + 0.25.
    if (share <= _share) {
        FadeTo(tweens, *_group, 0, StepsBack);
        FadeTo(tweens, *_group, 1, Returns).After(StepsBack + std::max(seconds, Swells) + Stays + Settles);
        return;
    }
    SetWidth(*_gained, share);
    tweens.Scale(*_whole, Vec3(Large), Swells).With(Ease::OutBack).After(StepsBack);
    tweens.Value(_share, share, seconds, [this](float shown) { SetWidth(*_filling, shown); })
        .With(Ease::InOutSine)
        .Then([this] { _splash->Play(); })
        .On(*_filling);
    tweens.Scale(*_whole, Vec3(1), Settles).With(Ease::InOutSine).After(StepsBack + std::max(seconds, Swells) + Stays);
    // Set after the fill above was given the old share to start from.
    _share = share;
}
