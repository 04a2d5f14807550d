/*
 * Leads the player of the first level to the last quest rewards. WaitForAll queues the event when
 * all quests and the level are completed while rewards are still untaken. StartTutorial lights the
 * quest card, and the opened popup cannot be closed by its button while the arrow points at a
 * reward. Once all are taken, the level-up windows are let through, and the one in use ends the
 * tutorial.
 */
#include "tutorials/park/LastLevelQuestTutorial.h"

#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/stats/GameStats.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Rect.h"
#include "park/levels/MGame.h"
#include "park/screen/GameScreen.h"
#include "progression/map/BusinessGrowthPopup.h"
#include "progression/map/LevelUpPopup.h"
#include "progression/quests/MLevelQuest.h"
#include "progression/quests/window/LevelQuestButton.h"
#include "progression/quests/window/LevelQuestContentController.h"
#include "progression/quests/window/LevelQuestPanel.h"
#include "progression/quests/window/LevelQuestPanelButton.h"
#include "progression/quests/window/LevelQuestPopup.h"
#include "progression/quests/window/LevelQuestUIMediator.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/queue/LockableButton.h"
#include "ui/screen/ScreenButton.h"

static const TutorialKind<LastLevelQuestTutorial> lastLevelQuestTutorialKind;

namespace PrefKeys {
static const PrefKey<int> LastLevelQuestTutorialIsEnded{"Last_Level_Quest_Tutorial_Is_Ended"};
}

// The remote flag decides which of the two windows leads on; callers need only the common Window,
// whose life ends the tutorial.
static Window& LevelUpWindow(const MUI& ui, const MRemoteConfig& remotes) {
    if (remotes.GetBooleanValue(RemoteKeys::UseNewMap)) return ui.GetWindow<BusinessGrowthPopup>();
    return ui.GetWindow<LevelUpPopup>();
}

void LastLevelQuestTutorial::Construct() {
    _gameScreen = _needs->mUI.GetWindow<GameScreen>();
    _levelQuestPopup = _needs->mUI.GetWindow<LevelQuestPopup>();
    _levelUpWindow = LevelUpWindow(_needs->mUI, _needs->mRemoteConfig);
}

bool LastLevelQuestTutorial::IsNotEnded() const {
    return _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseLevelQuests) && _needs->gameStats.LevelNumber() == 0 &&
           !_needs->prefsManager.HasKey(PrefKeys::LastLevelQuestTutorialIsEnded);
}

void LastLevelQuestTutorial::Subscribe() { Run("wait for the last quest", WaitForAll()); }

Task<> LastLevelQuestTutorial::WaitForAll() {
    co_await Frames{5};
    co_await Until{
        [this] { return _needs->mLevelQuest.AllQuestCompleted().Get() && _needs->mGame.LevelCompleted.Get(); }};
    co_await Frames{2};
    // If all rewards are taken by now, no event is added and the key stays unwritten; the level
    // number then keeps the tutorial from later levels.
    if (!_needs->mLevelQuest.AreAllQuestsGot().Get()) AddEvent({"LastLevelQuestTutorial", 70});
}

void LastLevelQuestTutorial::StartTutorial() {
    // Written before the check, so a start that ends at once is not repeated either.
    _needs->prefsManager.SetInt(PrefKeys::LastLevelQuestTutorialIsEnded, 1);
    if (_needs->mLevelQuest.AreAllQuestsGot().Get()) return End(); // the player was quicker
    EndWith(*_levelUpWindow);
    static constexpr float Corner = 44; // units
    const Rect& card = *_gameScreen->Button("Quest").Owner().Find<LevelQuestButton>()->_back;
    _arrow = _mainTutorial.ShowArrowInFront(card, *_gameScreen);
    _needs->levelQuestUIMediator.opensAtOnce = true;
    // Both settings outlive the single steps, so they are put back at the end, even if the popup
    // was never opened.
    Hold([this] {
        _needs->levelQuestUIMediator.opensAtOnce = false;
        SwitchClosingTo(true);
    });
    _mainTutorial.WaitAndShowCard(card, Corner, TutorialName::LastLevelQuest, [this] { OnFadeCompleted(); });
}

void LastLevelQuestTutorial::OnFadeCompleted() {
    _gameScreen->Button("Quest").Owner().Find<LockableButton>()->ForceUnlock();
    // Waits for the popup itself rather than a press of the button, so the next step finds it
    // open.
    Disposable.Add(FirstTrue(_levelQuestPopup->IsOpened, [this] { OnPopupOpened(); }));
}

void LastLevelQuestTutorial::OnPopupOpened() {
    // Needed for this one opening only, so it is cleared at once and not left until the end.
    _needs->levelQuestUIMediator.opensAtOnce = false;
    // Stays off after the last reward too; the held action turns it on again when the tutorial
    // ends.
    SwitchClosingTo(false);
    _mainTutorial.HideWindow();
    _mainTutorial.HideArrow(_arrow);
    Run("point at the last rewards", ShowClaimButton());
    // The exceptions are added only now, so neither level-up window is let through while rewards
    // are waiting. Both are named, whichever the remote flag has chosen.
    Disposable.Add(FirstTrue(_needs->mLevelQuest.AreAllQuestsGot(), [this] {
        _queuedEventsController.Mediator.AddToExceptions<BusinessGrowthPopup>(1); // the way on opens there
        _queuedEventsController.Mediator.AddToExceptions<LevelUpPopup>(1);
        _mainTutorial.HideArrow(_arrow);
    }));
}

// Works on the close button found by its path in the popup's tree. The path and the Button at its
// end must exist, so a node renamed there needs the same change here.
void LastLevelQuestTutorial::SwitchClosingTo(bool on) const {
    _levelQuestPopup->Owner().FindPath("Body/Head/Close")->Find<Button>()->SetInteractable(on);
}

Task<> LastLevelQuestTutorial::ShowClaimButton() {
    co_await Seconds{0.3};
    // The player may have taken everything during the pause. The arrow would then appear after the
    // handler in OnPopupOpened has hidden it, and would stay.
    if (_needs->mLevelQuest.AreAllQuestsGot().Get()) co_return;
    // Takes the front panel, so the popup must have its panels filled by this time.
    const LevelQuestPanel& first = *_levelQuestPopup->ContentController().Panels().front();
    _arrow = _mainTutorial.ShowArrowBeside(*first.Button().Owner().Find<Rect>(), *_levelQuestPopup);
}
