/*
 * Gives the player a card in the park and then leads him to the street's button. Subscribe locks
 * that button and starts Wait, which queues the event once the star level is reached. Teach then
 * runs through the dialogue, the window with the card and the arrow at the button. The lesson ends
 * with the click on that button, not with the last line of Teach.
 */
#include "tutorials/street/ReceivingMetaCardTutorial.h"

#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "engine/content/Templates.h"
#include "engine/widgets/Rect.h"
#include "meta/park/MetaButton.h"
#include "meta/park/ParkMetaCardProvider.h"
#include "meta/research/MetaLootBoxScreen.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/levels/MGame.h"
#include "park/levels/RunningLevel.h"
#include "park/screen/GameScreen.h"
#include "park/speech/PlayerDialogueScreen.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialKind.h"
#include "tutorials/TutorialSystem.h"
#include "tutorials/steps/MetaTutorialStepsLogger.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/queue/LockableButton.h"
#include "ui/screen/ScreenButton.h"

static const TutorialKind<ReceivingMetaCardTutorial> receivingMetaCardTutorialKind;

namespace PrefKeys {
static const PrefKey<int> TutorMetaCardEnded{"Tutor_Meta_Card_Ended"};
}

void ReceivingMetaCardTutorial::Construct() {
    _gameScreen = _needs->mUI.GetWindow<GameScreen>();
    _metaButton = *_gameScreen->Button("WharfStreet").Owner().Find<MetaButton>();
}

bool ReceivingMetaCardTutorial::IsNotEnded() const {
    return _needs->runningLevel.UseMeta && !_needs->prefsManager.HasKey(PrefKeys::TutorMetaCardEnded);
}

void ReceivingMetaCardTutorial::Subscribe() {
    // Locked before the wait begins, so the button can't be used ahead of the card.
    _metaButton->SwitchLockedTo(true);
    Run("wait for the first idea", Wait());
}

Task<> ReceivingMetaCardTutorial::Wait() {
    co_await Until{[this] {
        // The star level is asked for only once the stars are initialized: && stops at the first
        // false.
        return _needs->mGame.StarsAmountInitialized.Get() && MetaButton::IsStarLevelReached(_needs->levelStats);
    }};
    co_await Frames{4}; // what the star level itself brings goes first
    AddEvent({"ReceivingMetaCardTutorial", 65});
}

void ReceivingMetaCardTutorial::StartTutorial() {
    // Registered before Teach runs, so the button is unlocked even if the lesson ends early.
    Hold([this] { _metaButton->SwitchLockedTo(false); });
    Run("the first idea", Teach());
}

Task<> ReceivingMetaCardTutorial::Teach() {
    MetaInventory::Card card;
    {
        // The key and the card belong together: a card without the key would bring the lesson and
        // a second card again, a key without the card would leave the player with none.
        const PrefsManager::Batch together(_needs->prefsManager);
        _needs->prefsManager.SetInt(PrefKeys::TutorMetaCardEnded, 1);
        card = _needs->parkMetaCardProvider.ProvideParkCard();
    }
    auto& dialogue = _needs->mUI.GetWindow<PlayerDialogueScreen>();
    Object& bottle = _needs->templates.Instantiate("widgets/wharf/WashedUp", dialogue.Owner());
    bottle.SetActive(true);
    Texts& texts = _needs->texts;
    dialogue.Initialize(
        {.texts = {texts.Get("ReceivingCardDialogue0"), texts.Get("ReceivingCardDialogue1")}, .appearDelay = 0.4f});
    _needs->mUI.ShowWindowByFade<PlayerDialogueScreen>();
    _needs->mUI.PooledUI().CloseWindows<UIBuildingWindow>();
    co_await Next{dialogue.PrintedText};
    // The undoing is registered before the lock is set, so an early end can't leave the dialogue
    // deaf to taps.
    Hold([&dialogue] { dialogue.SetTapLockTo(false); });
    dialogue.SetTapLockTo(true); // the next tap opens it
    co_await Next{dialogue.ClickedWhenLocked};
    bottle.Destroy();
    auto& found = _needs->mUI.GetWindow<MetaLootBoxScreen>();
    _queuedEventsController.Mediator.AddToExceptions<MetaLootBoxScreen>(1); // this event holds the queue
    found.OpenByFade({card}, false);
    co_await Next{found.Closed1};
    dialogue.SetTapLockTo(false);
    // Unlocked first and then clicked from code, so the dialogue goes on without asking for
    // another tap.
    dialogue.OnClicked();
    co_await Next{dialogue.Closing};
    _metaButton->SwitchLockedTo(false);
    // Subscribed before the arrow appears, so that a quick click still ends the lesson.
    Disposable.Add(_metaButton->LockableButton().OnClick().SubscribeOnce([this] {
        _needs->metaTutorialStepsLogger.Reached(TutorialKey::MetaButtonClicked);
        End(); // the visit has its turn next
    }));
    _mainTutorial.WaitAndShow(_metaButton->Owner(), TutorialName::None, [this] {
        _metaButton->LockableButton().ForceUnlock();
        _arrow = _mainTutorial.ShowArrowAt(*_metaButton->Owner().Find<Rect>(), *_gameScreen,
                                           _needs->texts.Get("WayToWharfStreet"));
    });
}
