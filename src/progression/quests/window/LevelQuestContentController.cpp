/*
 * Fills a column with cards for the shown quests, and after a claim slides that card out while
 * those below close the gap. A click runs through OnButtonClicked to Claim or to
 * QuestZoomingClicked; Claim changes the list, then MoveOn animates it. _panels holds the cards
 * that stay, in order, and _leaving the one sliding out, so that Disable can return both to the
 * pool. While _transformationTween plays, clicks are ignored, which keeps _leaving to one card.
 */
#include "progression/quests/window/LevelQuestContentController.h"

#include <algorithm>

#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/WidgetMotion.h"
#include "progression/quests/MLevelQuest.h"
#include "progression/quests/window/LevelQuestPanel.h"
#include "progression/quests/window/LevelQuestPanelButton.h"

static const ContentKind<LevelQuestContentController> levelQuestContentControllerKind;

void LevelQuestContentController::Enable() {
    for (Quest* quest : _needs->mLevelQuest.ShownQuests()) AddPanel(*quest);
}

void LevelQuestContentController::Disable() {
    _transformationTween.Kill();
    for (LevelQuestPanel* panel : std::exchange(_panels, {})) panel->ReturnToPool();
    // The sequence that would have returned this card has just been killed.
    if (_leaving) std::exchange(_leaving, nullptr)->ReturnToPool();
}

void LevelQuestContentController::AddPanel(Quest& quest) {
    // Scale and rotation are set anew, as a card that left earlier was turned by 1.6 degrees.
    LevelQuestPanel& panel = _needs->mPool.Get(
        _panel, {.parent = _panelParent.Get(), .localScale = Vec3(1), .localRotation = Quat(1, 0, 0, 0)});
    panel.Owner().Find<Rect>()->SetAnchoredPosition({0, PlaceOf(_panels.size())});
    panel.Show(quest, [this, &quest, &panel] { OnButtonClicked(quest, panel); });
    _panels.push_back(&panel);
}

void LevelQuestContentController::OnButtonClicked(Quest& quest, LevelQuestPanel& panel) {
    if (_transformationTween.IsPlaying()) return;
    if (panel.State() == LevelQuestPanelState::Completed) return Claim(quest, panel);
    if (panel.State() == LevelQuestPanelState::Uncompleted) QuestZoomingClicked.Raise(&quest);
}

void LevelQuestContentController::Claim(Quest& quest, LevelQuestPanel& panel) {
    // Raised even if the claim below is refused.
    RewardClicked.Raise(&quest);
    if (!_needs->mLevelQuest.Claim(quest, &panel.Button().Owner())) return;
    _needs->mAudio.PlaySound(AudioEvent::LevelUpgradePurchase);
    _needs->mVibration.PlayVibro(VibroEvent::LevelUpgradePurchase, true);
    panel.SwitchTo(LevelQuestPanelState::Taken);

    const auto place = std::ranges::find(_panels, &panel);
    // Kept as a number, because AddPanel may grow the vector and make the iterator invalid.
    const auto slot = static_cast<std::size_t>(place - _panels.begin());
    const std::vector<Quest*> shown = _needs->mLevelQuest.ShownQuests();
    // _panels still holds the claimed card. With 3 cards, 3 shown quests mean that a new one has
    // come in, and 2 that none has. The new card starts at slot 3 and moves up to slot 2 after the
    // erase.
    if (shown.size() == _panels.size()) AddPanel(*shown.back()); // the next one, below the last
    _panels.erase(_panels.begin() + static_cast<std::ptrdiff_t>(slot));
    MoveOn(panel, slot);
}

// One after the other, as they reach their places.
void LevelQuestContentController::Spring(LevelQuestPanel& panel, double after) {
    static constexpr Vec3 Stretch{-0.02f, 0.09f, 0};
    _needs->tweens.Wait(after)
        .Then([this, &panel] { _needs->tweens.PunchScale(panel.Owner(), Stretch, 0.35, 2); })
        .On(panel);
}

void LevelQuestContentController::MoveOn(LevelQuestPanel& claimed, std::size_t slot) {
    _leaving = &claimed;
    claimed.Owner().SetPlaceAmongSiblings(claimed.Owner().Parent()->Children().size() - 1); // in front
    Rect& out = *claimed.Owner().Find<Rect>();
    static constexpr float Beyond = 20;      // units
    static constexpr float Squeezed = 0.93f; // times its size, below the stamp
    static constexpr float Leans = 1.6f;     // degrees, into its way
    _needs->tweens.Scale(claimed.Owner(), Vec3(1), 0.3).From(Vec3(Squeezed)).With({Ease::OutBack, 3}).On(claimed);
    _needs->tweens.Turn(claimed.Owner(), Turned({0, 0, -Leans}), 0.2).With(Ease::OutBack).After(0.15).On(claimed);
    const Sequence moves = _needs->tweens.InOrder();
    moves.Append(MoveTo(_needs->tweens, out, Axis::X, out.Size().x + Beyond, static_cast<double>(_exclusionDur))
                     .With({Ease::InBack, _exclusionOvershoot}));
    // After the erase, slot is the card that was right below the claimed one; those above stay.
    // With the defaults the first spring comes at 0.3 + 0.5 - 0.06 = 0.74 s and the next at 0.81
    // s, though the moves start together.
    for (double landed = static_cast<double>(_verticalMotionDelay + _verticalMotionDur) - 0.06; slot < _panels.size();
         ++slot, landed += 0.07) {
        moves.Insert(static_cast<double>(_verticalMotionDelay),
                     MoveTo(_needs->tweens, *_panels[slot]->Owner().Find<Rect>(), Axis::Y, PlaceOf(slot),
                            static_cast<double>(_verticalMotionDur))
                         .With(_verticalMotionEase));
        Spring(*_panels[slot], landed);
    }
    moves.Then([this] { std::exchange(_leaving, nullptr)->ReturnToPool(); }).On(*this);
    _transformationTween = moves;
}
