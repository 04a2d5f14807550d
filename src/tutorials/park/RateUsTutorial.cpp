#include "tutorials/park/RateUsTutorial.h"

#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/scene/Scene.h"
#include "settings/RateUsPopup.h"
#include "tutorials/TutorialKind.h"
#include "tutorials/TutorialSystem.h"
#include "tutorials/park/QuietMoment.h"
#include "ui/base/MUI.h"

static const TutorialKind<RateUsTutorial> rateUsTutorialKind;

RateUsTutorial::RateUsTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, const MUI& ui,
                               const GameStats& gameStats, const LevelStats& levelStats)
    : QueuedTutorial(mainTutorial, queue),
      _ui(ui),
      _rateUsPopup(ui.GetWindow<RateUsPopup>()),
      _gameStats(gameStats),
      _levelStats(levelStats) {}

bool RateUsTutorial::IsNotEnded() const {
    return _gameStats.LevelNumber() == 0 &&
           _levelStats.Station(StationType::Slide).UpgradedLevelNumber.Get() < SlideLevel;
}

void RateUsTutorial::Subscribe() {
    Disposable.Add(_levelStats.Station(StationType::Slide).UpgradedLevelNumber.SubscribeChanges([this](int level) {
        if (level == SlideLevel)
            _mainTutorial.In().tasks.Start("ask for stars", _mainTutorial.In().life.Token(), AskOnceQuiet());
    }));
}

// Whoever is improving the slide just then is not to be disturbed.
Task<> RateUsTutorial::AskOnceQuiet() {
    static constexpr double Calm = 8; // seconds
    co_await QuietMoment(&_ui, &_queuedEventsController, Calm);
    AddEvent({"RateUsTutorial", 70});
}

void RateUsTutorial::StartTutorial() {
    Disposable.Add(_rateUsPopup.Closed1.SubscribeOnce([this] { EndEvent(); }));
    _rateUsPopup.OpenByFade();
}
