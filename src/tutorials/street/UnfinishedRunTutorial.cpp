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

UnfinishedRunTutorial::UnfinishedRunTutorial(STutorial& mainTutorial, MUI& ui, const RunningLevel& running,
                                             const IdleRunningProgress& progress, const BossFightConfig& bosses,
                                             const PrefsManager& prefs, Texts& texts)
    : BaseTutorial(mainTutorial),
      _sTutorial(mainTutorial),
      _metaButton(*ui.GetWindow<GameScreen>().Button("WharfStreet").Owner().Find<MetaButton>()),
      _progress(progress),
      _bosses(bosses),
      _prefs(prefs),
      _texts(texts),
      _useMeta(running.UseMeta) {}

bool UnfinishedRunTutorial::IsNotEnded() const { return _useMeta; }

void UnfinishedRunTutorial::Subscribe() {
    Disposable.Add(_metaButton.ReturnedToCore.Subscribe([this] { OnReturned(); }));
}

void UnfinishedRunTutorial::OnReturned() const {
    static constexpr double ReadingTime = 5;                                 // seconds
    const bool knowsTheWay = _prefs.HasKey(UsingMetaCardTutorial::EndedKey); // else he is led on now
    if (!knowsTheWay || !_progress.HasBegun()) return;
    const std::string name = _texts.Get(_bosses.GetBoss(_progress.CurrentLevel().Get())._name);
    _sTutorial.ShowDialogueBubble(_texts.Get("BigFishStillWaits", name), ReadingTime);
}
