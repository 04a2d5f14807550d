#include "tutorials/park/RateUsTutorial.h"

#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "monetisation/offers/UnaskedOffers.h"
#include "settings/RateUsPopup.h"
#include "tutorials/TutorialKind.h"
#include "ui/base/MUI.h"

static const TutorialKind<RateUsTutorial> rateUsTutorialKind;

RateUsTutorial::RateUsTutorial(TutorialSystem& mainTutorial, UnaskedOffers& unaskedOffers, const MUI& ui,
                               const GameStats& gameStats, const LevelStats& levelStats)
    : BaseTutorial(mainTutorial),
      _unaskedOffers(unaskedOffers),
      _rateUsPopup(ui.GetWindow<RateUsPopup>()),
      _gameStats(gameStats),
      _levelStats(levelStats) {}

bool RateUsTutorial::IsNotEnded() const {
    return _gameStats.LevelNumber() == 0 &&
           _levelStats.Station(StationType::Slide).UpgradedLevelNumber.Get() < SlideLevel;
}

void RateUsTutorial::Subscribe() {
    Disposable.Add(_levelStats.Station(StationType::Slide).UpgradedLevelNumber.SubscribeChanges([this](int level) {
        if (level == SlideLevel) AskOnceKnown();
    }));
}

// Nobody can tell before some zones are open.
void RateUsTutorial::AskOnceKnown() {
    static constexpr int KnowsThePark = 3; // star level
    Disposable.Add(First(
        _levelStats.StarsLevel, [](int level) { return level >= KnowsThePark; }, [this](int) { Ask(); }));
}

void RateUsTutorial::Ask() {
    _unaskedOffers.Add({"RateUsTutorial", 70}, [this](std::function<void()> onFinished) {
        Disposable.Add(_rateUsPopup.Closed1.SubscribeOnce(std::move(onFinished)));
        _rateUsPopup.OpenByFade();
    });
}
