/*
 * Drives the event's main window, in the player's own park as well as in the bay. Opening it
 * chooses the button's look from State, connects the buttons and markers, fills the quest list
 * from the pool and scrolls to the first quest that is still open. The enter button travels, or
 * hands over to the difficulty window if there is a choice to make first. Subscriptions made on
 * opening are kept in _openedDisposable, and the quest views go back to the pool in OnClosed.
 */
#include "candyshop/window/CandyShopEventPopup.h"

#include <spdlog/spdlog.h>

#include <algorithm>

#include "analytics/events/CandyShopEvents.h"
#include "candyshop/badges/CandyShopAchievements.h"
#include "candyshop/difficulty/CandyShopDifficulty.h"
#include "candyshop/event/MCandyShopEvent.h"
#include "candyshop/progress/CandyShopProgress.h"
#include "candyshop/progress/CandyShopRivals.h"
#include "candyshop/quests/CandyShopQuestZoom.h"
#include "candyshop/quests/CandyShopQuests.h"
#include "candyshop/window/CandyShopAchievementsPopup.h"
#include "candyshop/window/CandyShopDifficultyPopup.h"
#include "candyshop/window/CandyShopQuestView.h"
#include "core/pool/MPool.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "events/screen/TimeLeft.h"
#include "ui/base/MUI.h"
#include "ui/base/SpammedTip.h"
#include "ui/elements/TipController.h"

static const ContentKind<CandyShopEventPopup> candyShopEventPopupKind;

void CandyShopEventPopup::ActivateBigButton(bool isOn) const { _bigButton->Owner().SetActive(isOn); }
void CandyShopEventPopup::SetExitButtonInteractable(bool isOn) const { _enterButton->SetInteractable(isOn); }
void CandyShopEventPopup::SetCloseButtonInteractable(bool isOn) const { _closeButton->SetInteractable(isOn); }

CandyShopEventPopupState CandyShopEventPopup::State() const {
    // Being in the bay comes first: even with the event completed, the player there must be able
    // to leave.
    if (_isInBay) return CandyShopEventPopupState::Exit;
    return _needs->candyShopProgress.EventCompletedReactive().Get() ? CandyShopEventPopupState::Completed
                                                                    : CandyShopEventPopupState::Enter;
}

void CandyShopEventPopup::OnOpened() {
    Window::OnOpened();
    // The window is used again, so the mark of an earlier handover has to go, or its next closing
    // would not be reported.
    _hasMadeWay = false;
    ActivateBigButton(false);
    const CandyShopEventPopupState now = State();
    for (const auto& [state, visual] : _buttonVisuals) visual->SetActive(state == now);
    _openedDisposable.Add(_enterButton->Clicked.Subscribe([this] { OnEnterButtonClicked(); }));
    _openedDisposable.Add(_bigButton->Clicked.Subscribe([this] { QuestAreaClicked.Raise(); }));
    _openedDisposable.Add(_achievementsButton->Clicked.Subscribe([this] {
        _needs->candyShopEvents.OnCandyWindowOpened("Achievements_popup");
        _needs->mUI.ShowWindowByFade<CandyShopAchievementsPopup>();
    }));
    _openedDisposable.Add(_leaderBoardButton->Clicked.Subscribe([this] {
        _needs->candyShopEvents.OnCandyWindowOpened("Leaderboard_popup");
        OpenLeaderBoardClicked.Raise();
    }));
    _openedDisposable.Add(
        _needs->candyShopRivals.IsMarked().Subscribe([this](bool isShown) { _leaderBoardMarker->SetActive(isShown); }));
    _openedDisposable.Add(_needs->candyShopAchievements.HaveNewAchievements().Subscribe(
        [this](bool isShown) { _achievementBoardMarker->SetActive(isShown); }));
    _openedDisposable.Add(
        FollowTimeLeft(*_timerLabel, _needs->mCandyShopEvent.Timer(), _needs->texts, "Ends in: {0}", 3));
    ShowQuests();
}

void CandyShopEventPopup::ShowQuests() {
    const Difficulty chosen = _needs->candyShopDifficulty.CurrentDifficulty();
    // Without a choice the list shows Normal, which is also what OnEnterButtonClicked sets for a
    // player who has completed none.
    const Difficulty shown = chosen == Difficulty::None ? Difficulty::Normal : chosen;
    _difficultyText->SetText(_needs->texts.Get(boost::describe::enum_to_string(shown, "")));
    const bool hasChoice = _needs->candyShopDifficulty.WasAnyCompleted();
    // The hint disappears only for a player who has a choice and has made it.
    _difficultyHint->Owner().SetActive(!hasChoice || chosen == Difficulty::None);
    _difficultyHint->SetText(_needs->texts.Get(hasChoice ? "CandyHardNow" : "CandyHardLater"));
    const auto quests = _needs->candyShopQuestsConfig.Quests(shown);
    for (const CandyShopQuestBase* quest : quests) {
        CandyShopQuestView& view =
            _needs->mPool.Get(_questView, {.parent = _questsParent.Get(), .localScale = Vec3(1)});
        view.Init(*quest, _needs->candyShopQuests.IsCompleted(*quest), true, _isInBay);
        _openedDisposable.Add(
            view.ZoomClicked.Subscribe([this](const CandyShopQuestView* clicked) { ZoomToQuest(*clicked); }));
        _views.push_back(&view);
    }
    // With 3 of 20 quests completed this reads 3/20.
    _rewardsLabel->SetText(fmt::format("{}/{}", _needs->candyShopQuests.CompletedAmount(), quests.size()));
    ShowNextQuest();
}

// Those that are done lie above it.
void CandyShopEventPopup::ShowNextQuest() const {
    const Rect& list = *_questsParent->Find<Rect>();
    // The views have just been added, so the layout must be rebuilt before the list's height is
    // read.
    _questsParent->Find<LayoutGroup>()->Rebuild();
    const auto isOpen = [this](const CandyShopQuestView* view) {
        return !_needs->candyShopQuests.IsCompleted(view->Quest());
    };
    // The index of the first open quest equals the number of completed ones above it; if none is
    // open it is the number of all views.
    const auto done = static_cast<float>(std::ranges::find_if(_views, isOpen) - _views.begin());
    // How far the list can move: its height without the part that is visible at once.
    const float range = list.Size().y - _scrollView->Owner().Find<Rect>()->Size().y;
    const float above = list.Size().y * done / static_cast<float>(_views.size());
    _scrollView->Stop();
    // 1 is the top and 0 the bottom. A list 2000 high in a view of 500 has a range of 1500; with 6
    // of 20 quests done, 600 lies above, which gives 0.6. With all done the result would be below
    // zero and is held at 0. A list that fits entirely stays at the top.
    _scrollView->SetNormalizedPosition(range > 0 ? std::max(0.f, 1 - above / range) : 1);
}

void CandyShopEventPopup::OnClosed() {
    Window::OnClosed();
    Owner().Find<TipController>()->OnClosed();
    // Takes the views out of the list before they are returned, so the next opening starts with an
    // empty one.
    for (CandyShopQuestView* view : std::exchange(_views, {})) view->ReturnToPool();
}

void CandyShopEventPopup::OnEnterButtonClicked() {
    // Does nothing for a completed event in the player's own park; in the bay State says Exit, so
    // the way home stays open.
    if (State() == CandyShopEventPopupState::Completed) return;
    if (_isInBay) return _needs->mCandyShopEvent.Travel();
    CandyShopDifficulty& difficulty = _needs->candyShopDifficulty;
    if (const Difficulty chosen = difficulty.CurrentDifficulty(); chosen != Difficulty::None) {
        spdlog::info("click when started {}", boost::describe::enum_to_string(chosen, ""));
    } else {
        // Nothing is stored yet: the difficulty window sets the choice and travels itself.
        if (difficulty.WasAnyCompleted()) return ChooseDifficulty();
        // Who has not completed any difficulty is not asked and plays Normal.
        difficulty.SetDifficulty(Difficulty::Normal);
    }
    _needs->mCandyShopEvent.Travel();
}

// This one makes way, and closes for good with the other.
void CandyShopEventPopup::ChooseDifficulty() {
    auto& choice = _needs->mUI.GetWindow<CandyShopDifficultyPopup>();
    choice.OpenByFade();
    // Reported now, while the mark is still unset. From then on the override below keeps silent,
    // so the real closing later is not counted a second time.
    Window::SendClosedEvent();
    _hasMadeWay = true;
    // Drops the handlers of this window's buttons. It has to come before the next subscription,
    // which would otherwise be lost with them.
    _openedDisposable.Clear();
    _openedDisposable.Add(choice.Closed1.SubscribeOnce([this] { Close(); }));
    // Fades this window without closing it; Close follows when the difficulty window has closed.
    FadeOut();
}

void CandyShopEventPopup::SendClosedEvent() {
    if (!_hasMadeWay) Window::SendClosedEvent();
}

void CandyShopEventPopup::ZoomToQuest(const CandyShopQuestView& view) {
    if (!CanZoom) return;
    // The window closes only if the zoom found something to go to; otherwise it stays open and the
    // quest's tip is shown.
    if (_needs->candyShopQuestZoom.ZoomToQuest(view.Quest())) return CloseByFade();
    Owner().Find<TipController>()->ShowTip(view, true, TipDirection::Up);
}
