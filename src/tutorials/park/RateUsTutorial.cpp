#include "tutorials/park/RateUsTutorial.h"

#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "monetisation/offers/UnaskedOffers.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "settings/RateUsPopup.h"
#include "tutorials/TutorialKind.h"
#include "ui/base/MUI.h"

static const TutorialKind<RateUsTutorial> rateUsTutorialKind;

namespace PrefKeys {
static const PrefKey<int> RateUsAsked{"Pref_Rate_Us_Asked"};
} // namespace PrefKeys

RateUsTutorial::RateUsTutorial(TutorialSystem& mainTutorial, UnaskedOffers& unaskedOffers, const MUI& ui,
                               const GameStats& gameStats, const LevelStats& levelStats, PrefsManager& prefs)
    : BaseTutorial(mainTutorial),
      _unaskedOffers(unaskedOffers),
      _rateUsPopup(ui.GetWindow<RateUsPopup>()),
      _gameStats(gameStats),
      _levelStats(levelStats),
      _prefs(prefs) {}

bool RateUsTutorial::IsNotEnded() const {
    return _gameStats.LevelNumber() == 0 && !_prefs.HasKey(PrefKeys::RateUsAsked);
}

// Both may take several visits. Nobody can tell before some zones are open.
void RateUsTutorial::Subscribe() {
    static constexpr int KnowsThePark = 3; // star level
    Disposable.Add(First(
        _levelStats.Station(StationType::Slide).UpgradedLevelNumber, [](int level) { return level >= SlideLevel; },
        [this](int) {
            Disposable.Add(First(
                _levelStats.StarsLevel, [](int level) { return level >= KnowsThePark; }, [this](int) { Ask(); }));
        }));
}

void RateUsTutorial::Ask() {
    _unaskedOffers.Add({"RateUsTutorial", 70}, [this](std::function<void()> onFinished) {
        Disposable.Add(_rateUsPopup.Closed1.SubscribeOnce(std::move(onFinished)));
        _prefs.SetInt(PrefKeys::RateUsAsked, 1);
        _rateUsPopup.OpenByFade();
    });
}
