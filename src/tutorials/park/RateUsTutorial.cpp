#include "tutorials/park/RateUsTutorial.h"

#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "settings/RateUsPopup.h"
#include "tutorials/TutorialKind.h"
#include "ui/base/MUI.h"

static const TutorialKind<RateUsTutorial> rateUsTutorialKind;

RateUsTutorial::RateUsTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, const MUI& ui,
                               const GameStats& gameStats, const LevelStats& levelStats)
    : QueuedTutorial(mainTutorial, queue),
      _rateUsPopup(ui.GetWindow<RateUsPopup>()),
      _gameStats(gameStats),
      _levelStats(levelStats) {}

bool RateUsTutorial::IsNotEnded() const {
    return _gameStats.LevelNumber() == 0 &&
           _levelStats.Station(StationType::Slide).UpgradedLevelNumber.Get() < SlideLevel;
}

void RateUsTutorial::Subscribe() {
    Disposable.Add(_levelStats.Station(StationType::Slide).UpgradedLevelNumber.SubscribeChanges([this](int level) {
        if (level == SlideLevel) AddEvent({"RateUsTutorial", 70});
    }));
}

void RateUsTutorial::StartTutorial() {
    Disposable.Add(_rateUsPopup.Closed1.SubscribeOnce([this] { EndEvent(); }));
    _rateUsPopup.OpenByFade();
}
