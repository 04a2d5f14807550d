/*
 * Asks for a rating once the slide has been upgraded far enough on level number 0: a change of its
 * level queues an event, and StartTutorial then opens the popup, whose end is also the tutorial's.
 */
#include "tutorials/park/RateUsTutorial.h"

#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "settings/RateUsPopup.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"

static const TutorialKind<RateUsTutorial> rateUsTutorialKind;

bool RateUsTutorial::IsNotEnded() const {
    return _needs->gameStats.LevelNumber() == 0 &&
           _needs->levelStats.Station(StationType::Slide).UpgradedLevelNumber.Get() < SlideLevel;
}

void RateUsTutorial::Subscribe() {
    const Reactive<int>& slide = _needs->levelStats.Station(StationType::Slide).UpgradedLevelNumber;
    // Only the change that lands on 23 itself queues the event, so upgrades to 24 and beyond don't
    // ask again.
    Disposable.Add(slide.SubscribeChanges([this](int level) {
        if (level == SlideLevel) AddEvent({"RateUsTutorial", 70});
    }));
}

void RateUsTutorial::StartTutorial() {
    auto& popup = _needs->mUI.GetWindow<RateUsPopup>();
    EndWith(popup);
    popup.OpenByFade();
}
