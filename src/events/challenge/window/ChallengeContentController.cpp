/*
 * Fills a list with one pooled panel per quest and keeps _panels in the order of the rows on
 * screen. A click claims the quest and slides its panel to the end, while FirstToTake brings the
 * topmost completed one to the front at once. MoveTo serves both: it reorders _panels, then
 * animates each panel to the place of its new index.
 */
#include "events/challenge/window/ChallengeContentController.h"

#include <algorithm>
#include <ranges>

#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/WidgetMotion.h"
#include "events/challenge/MChallengeEvent.h"
#include "progression/quests/window/LevelQuestPanel.h"
#include "progression/quests/window/LevelQuestPanelButton.h"

static const ContentKind<ChallengeContentController> challengeContentControllerKind;

void ChallengeContentController::Enable() {
    for (Quest* quest : _needs->mChallengeEvent.QuestsByUrgency()) {
        LevelQuestPanel& panel = _needs->mPool.Get(_panel, {.parent = &_list->Owner(), .localScale = Vec3(1)});
        // The size before push_back is the new panel's row: with _top 10 and _spacing 216 the rows
        // stand at -10, -226, -442.
        panel.Owner().Find<Rect>()->SetAnchoredPosition({0, PlaceOf(_panels.size())});
        panel.Show(*quest, [this, quest, &panel] { OnButtonClicked(*quest, panel); });
        if (quest->WasRewardGot()) panel.SwitchTo(LevelQuestPanelState::Taken);
        _panels.push_back(&panel);
    }
    // The place one past the last row, negated, is the height: 10 + 216 * 3 = 658 for three
    // quests.
    _list->SetHeight(-PlaceOf(_panels.size()));
}

void ChallengeContentController::Disable() {
    // The slide moves the panels' rects, so it ends before they go back to the pool.
    _sliding.Kill();
    for (LevelQuestPanel* panel : std::exchange(_panels, {})) panel->ReturnToPool();
}

void ChallengeContentController::OnButtonClicked(Quest& quest, LevelQuestPanel& panel) {
    // The lock is tested first, so a locked list never reaches Claim.
    if (isLocked || !_needs->mChallengeEvent.Claim(quest, &panel.Button().Owner())) return;
    _needs->mAudio.PlaySound(AudioEvent::LevelUpgradePurchase);
    _needs->mVibration.VibrateHaptic(HapticPreset::Success);
    panel.SwitchTo(LevelQuestPanelState::Taken);
    MoveTo(static_cast<std::size_t>(std::ranges::find(_panels, &panel) - _panels.begin()), _panels.size() - 1);
}

void ChallengeContentController::MoveTo(std::size_t from, std::size_t to) {
    LevelQuestPanel& moved = *_panels[from];
    moved.Owner().SetPlaceAmongSiblings(0); // behind the others
    // The target index counts in the list without the moved panel: in A B C D, moving 1 to 3
    // leaves A C D, then gives A C D B.
    _panels.erase(_panels.begin() + static_cast<std::ptrdiff_t>(from));
    _panels.insert(_panels.begin() + static_cast<std::ptrdiff_t>(to), &moved);

    _sliding.Kill(); // all go on from where they are
    const Sequence moves = _needs->tweens.InOrder();
    for (std::size_t row = 0; row < _panels.size(); ++row)
        moves.Insert(_slidingDelay, ::MoveTo(_needs->tweens, *_panels[row]->Owner().Find<Rect>(), Axis::Y, PlaceOf(row),
                                             _slidingDuration)
                                        .With(Ease::InOutCubic));
    moves.On(*this);
    _sliding = moves;
}

LevelQuestPanel* ChallengeContentController::FirstToTake() {
    const auto found = std::ranges::find(_panels, LevelQuestPanelState::Completed, &LevelQuestPanel::State);
    if (found == _panels.end()) return nullptr;
    LevelQuestPanel* const first = *found;
    if (found != _panels.begin()) {
        MoveTo(static_cast<std::size_t>(found - _panels.begin()), 0);
        // Finishes the slide just begun, so the caller gets a panel that already stands in its
        // place.
        _sliding.Complete();
    }
    return first;
}
