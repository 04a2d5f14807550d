#include "tutorials/park/RateUsTutorial.h"

#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/scene/Scene.h"
#include "monetisation/ads/MAds.h"
#include "monetisation/ads/breaks/MInterstitials.h"
#include "park/introduction/SWorldArrow.h"
#include "park/screen/QuietMoment.h"
#include "settings/RateUsPopup.h"
#include "tutorials/TutorialKind.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"

static const TutorialKind<RateUsTutorial> rateUsTutorialKind;

RateUsTutorial::RateUsTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, const MUI& ui,
                               const GameStats& gameStats, const LevelStats& levelStats, MAds& ads,
                               MInterstitials& interstitials)
    : QueuedTutorial(mainTutorial, queue),
      _ui(ui),
      _rateUsPopup(ui.GetWindow<RateUsPopup>()),
      _gameStats(gameStats),
      _levelStats(levelStats),
      _ads(ads),
      _interstitials(interstitials) {}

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

bool RateUsTutorial::IsPlayerLed() const {
    return _mainTutorial.Owner().Find<SWorldArrow>()->IsShown(WorldArrowUsage::NextStep);
}

// Nobody can tell before some zones are open. Whoever is improving the slide just then is not to be disturbed, nor who
// is on the way to the next building. And an ad is no time to ask for praise.
Task<> RateUsTutorial::AskOnceQuiet() {
    static constexpr int KnowsThePark = 3;          // star level
    static constexpr double Calm = 8, AfterAd = 60; // seconds
    co_await Until{[this] { return _levelStats.StarsLevel.Get() >= KnowsThePark; }};
    const auto onAd = [this] { _hasJustSeenAd = true; };
    Disposable.Add(_ads.RewardReceived.Subscribe(onAd));
    Disposable.Add(_interstitials.InterstitialViewed.Subscribe(onAd));
    co_await QuietMoment(&_ui, &_queuedEventsController, Calm);
    while (_hasJustSeenAd || IsPlayerLed()) {
        if (std::exchange(_hasJustSeenAd, false)) co_await Seconds{AfterAd};
        co_await Until{[this] { return !IsPlayerLed(); }};
        co_await QuietMoment(&_ui, &_queuedEventsController, Calm);
    }
    AddEvent({"RateUsTutorial", 70});
}

void RateUsTutorial::StartTutorial() {
    Disposable.Add(_rateUsPopup.Closed1.SubscribeOnce([this] { EndEvent(); }));
    _rateUsPopup.OpenByFade();
}
