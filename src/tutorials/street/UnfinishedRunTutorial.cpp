/*
 * Shows a bubble with the boss's name when the player returns to the park with a run begun. No key
 * is saved: the tutorial is due wherever the meta is used, and OnReturned decides anew at each
 * return.
 */
#include "tutorials/street/UnfinishedRunTutorial.h"

#include "core/texts/Texts.h"
#include "engine/scene/Object.h"
#include "meta/balance/BossFightConfig.h"
#include "meta/park/MetaButton.h"
#include "meta/running/IdleRunningProgress.h"
#include "park/levels/RunningLevel.h"
#include "park/screen/GameScreen.h"
#include "park/screen/ScreenButton.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialKind.h"
#include "tutorials/park/STutorial.h"
#include "tutorials/street/UsingMetaCardTutorial.h"
#include "ui/base/MUI.h"

static const TutorialKind<UnfinishedRunTutorial> unfinishedRunTutorialKind;

void UnfinishedRunTutorial::Construct() {
    _metaButton = *_needs->mUI.GetWindow<GameScreen>().Button("WharfStreet").Owner().Find<MetaButton>();
}

bool UnfinishedRunTutorial::IsNotEnded() const { return _needs->runningLevel.UseMeta; }

void UnfinishedRunTutorial::Subscribe() {
    Disposable.Add(_metaButton->ReturnedToCore.Subscribe([this] { OnReturned(); }));
}

void UnfinishedRunTutorial::OnReturned() const {
    static constexpr double ReadingTime = 5;                                               // seconds
    const bool knowsTheWay = _needs->prefsManager.HasKey(UsingMetaCardTutorial::EndedKey); // else he is led on now
    // UsingMetaCardTutorial listens for the same return, so until its key is saved the bubble
    // stays away and leaves the player to that lesson.
    if (!knowsTheWay || !_needs->idleRunningProgress.HasBegun()) return;
    // The boss's _name is itself a text key: it is looked up first, and the result is then put
    // into the bubble's text.
    const std::string name =
        _needs->texts.Get(_needs->bossFightConfig.GetBoss(_needs->idleRunningProgress.CurrentLevel().Get())._name);
    _needs->sTutorial.ShowDialogueBubble(_needs->texts.Get("BigFishStillWaits", name), ReadingTime);
}
