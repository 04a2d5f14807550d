/*
 * Builds the reward track from pooled buttons and milestones, one of each per step, and keeps the
 * bar at the number of rewarded quests. Enable fills it and Disable empties it. In between, a
 * newly rewarded quest updates the states and moves the bar, while a change of the track's data
 * only sets a flag, and LateUpdate then rebuilds the steps. The steps have to exist before the bar
 * is set, because its fill depends on the size of their discs.
 */
#include "progression/quests/window/LevelQuestRewardPanelController.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetMotion.h"
#include "progression/quests/MLevelQuest.h"
#include "progression/quests/window/LevelQuestMilestone.h"
#include "progression/quests/window/LevelQuestRewardButton.h"

static const ContentKind<LevelQuestRewardPanelController> levelQuestRewardPanelControllerKind;

void LevelQuestRewardPanelController::Enable() {
    Fill();
    _opened.Add(_needs->levelQuestReward.CurrentDataUpdated().Subscribe([this] { _isOld = true; }));
    _opened.Add(_needs->mLevelQuest.GotRewardQuestAmount().SubscribeChanges([this](int) {
        ShowStates();
        AnimateBar(ShownAmount());
    }));
}

// Not while a reward is being taken: its icons still fly from the button.
void LevelQuestRewardPanelController::LateUpdate() {
    // Taking the flag back here turns several changes within one frame into a single rebuild.
    if (!std::exchange(_isOld, false)) return;
    Clear();
    Fill();
}

void LevelQuestRewardPanelController::Disable() {
    // Ends the subscriptions first, so that no change of the amount reaches a track without steps.
    _opened.Clear();
    Clear();
}

void LevelQuestRewardPanelController::Fill() {
    for (std::size_t step = 0; step < _needs->levelQuestReward.Steps(); ++step) AddStep(step);
    UpdateBar(ShownAmount());
}

void LevelQuestRewardPanelController::AddStep(std::size_t step) {
    static constexpr float FullWidth = 180; // units that a step takes while its reward can be taken
    const LevelQuestReward& track = _needs->levelQuestReward;
    // For a width of 900 and 5 steps a column is 180 wide, and the steps stand at -270, -90, 90,
    // 270 and 450: the last one on the right end of the bar.
    const float width = _buttonWidth->Size().x, column = width / static_cast<float>(track.Steps());
    const Vec2 place(column * static_cast<float>(step + 1) - width / 2, 0);
    // Steps shrink once columns get narrower than FullWidth: 10 steps on a width of 900 leave 90
    // each, so the scale is 0.5. They never grow beyond 1.
    const Vec3 scale(std::min(column / FullWidth, 1.f));

    LevelQuestRewardButton& button = _needs->mPool.Get(_button, {.parent = _buttonsParent.Get(), .localScale = scale});
    button.Owner().Find<Rect>()->SetAnchoredPosition(place);
    button.Initialize(track.RewardOf(step), track.StateOf(step));
    // The button is held by reference, which is good only until it returns to the pool; Clear
    // drops this subscription before that.
    _filled.Add(button.Clicked.Subscribe([this, step, &button] {
        if (_needs->levelQuestReward.Claim(step, &button.IconParent())) ShowStates();
    }));
    _allButtons.push_back(&button);

    LevelQuestMilestone& milestone =
        _needs->mPool.Get(_milestone, {.parent = _milestonesParent.Get(), .localScale = scale});
    milestone.Owner().Find<Rect>()->SetAnchoredPosition(place);
    // A milestone counts from the threshold before it to its own, the first one from 0.
    milestone.SetMilestoneAmount(step > 0 ? track.ThresholdOf(step - 1) : 0, track.ThresholdOf(step));
    _allMilestones.push_back(&milestone);
}

void LevelQuestRewardPanelController::Clear() {
    _filled.Clear();
    // A bar still moving would otherwise go on towards the amount of the old track after the new
    // one is set.
    _needs->tweens.Kill(*_fillingBar);
    for (LevelQuestRewardButton* button : std::exchange(_allButtons, {})) button->ReturnToPool();
    for (LevelQuestMilestone* milestone : std::exchange(_allMilestones, {})) milestone->ReturnToPool();
}

void LevelQuestRewardPanelController::ShowStates() const {
    // StateOf already speaks of the new track here, while the buttons still belong to the old one.
    if (_isOld) return; // these steps are about to go
    for (std::size_t step = 0; step < _allButtons.size(); ++step) {
        const LevelQuestRewardState state = _needs->levelQuestReward.StateOf(step);
        // Leaves unchanged steps alone, as showing the state again would restart their pulse.
        if (state == _allButtons[step]->State()) continue;
        if (state == LevelQuestRewardState::Available)
            _allButtons[step]->Open();
        else
            _allButtons[step]->ShowState(state);
    }
}

// What is left of an earlier park's track is open: its bar is full.
int LevelQuestRewardPanelController::ShownAmount() const {
    const LevelQuestReward& track = _needs->levelQuestReward;
    return track.IsCurrentRewards() ? _needs->mLevelQuest.GotRewardQuestAmount().Get() : track.MaxQuestAmount();
}

// The steps stand evenly, however many quests lie between two of them: the bar reaches each as it opens, and shows all
// of its way there between their discs.
float LevelQuestRewardPanelController::GetFillAmount(int amount) const {
    const LevelQuestReward& track = _needs->levelQuestReward;
    const auto steps = static_cast<float>(track.Steps());
    int begin = 0;
    for (std::size_t step = 0; step < track.Steps(); ++step) {
        const int end = track.ThresholdOf(step);
        if (amount < end) {
            // Earlier steps were passed, so begin <= amount < end, and the divisor is above zero
            // for any amount from 0 up. With thresholds 5 and 10, an amount of 7 gives 0.4.
            const float part = static_cast<float>(amount - begin) / static_cast<float>(end - begin);
            const float disc = DiscWidth() / 2 / _buttonWidth->Size().x * steps; // covers that part of the stretch
            // Squeezes the part into what is visible between two discs. Discs of 90 on a width of
            // 900 with 5 steps cover 0.25 at either end, so 0.4 becomes 0.45, and in the second
            // step the bar stands at (1 + 0.45) / 5 = 0.29. A part of 0 stays 0, so the bar rests
            // in the middle of the disc just reached.
            const float seen = part > 0 ? glm::mix(step > 0 ? disc : 0, 1 - disc, part) : 0;
            return (static_cast<float>(step) + seen) / steps;
        }
        begin = end;
    }
    // The last threshold is reached, or there are no steps at all.
    return 1;
}

float LevelQuestRewardPanelController::DiscWidth() const {
    const Object& disc = _allButtons.front()->Owner();
    // The local scale counts, since AddStep may have shrunk the button.
    return disc.Find<Rect>()->Size().x * disc.LocalScale().x;
}

void LevelQuestRewardPanelController::UpdateBar(int amount) {
    _fillingBar->_fill = GetFillAmount(amount);
    UpdateMilestones(amount);
}

void LevelQuestRewardPanelController::AnimateBar(int amount) {
    static constexpr float Time = 3; // seconds from empty to full
    const float fill = GetFillAmount(amount);
    // The time follows the distance: from 0.29 to 0.49 takes 0.6 s. A bar that has to go back
    // would give a negative time, so it gets 0 and jumps.
    const auto seconds = static_cast<double>(std::max((fill - _fillingBar->_fill) * Time, 0.f));
    for (LevelQuestMilestone* milestone : _allMilestones) milestone->FillTo(amount, seconds);
    // An earlier run would compete for the same fill; the new one goes on from where the bar
    // stands now.
    _needs->tweens.Kill(*_fillingBar);
    FillTo(_needs->tweens, *_fillingBar, fill, seconds)
        .With(Ease::InOutSine)
        .Then([this, amount] { UpdateMilestones(amount); })
        .On(*this);
}

void LevelQuestRewardPanelController::UpdateMilestones(int amount) const {
    for (LevelQuestMilestone* milestone : _allMilestones) milestone->UpdateLabel(amount);
}
