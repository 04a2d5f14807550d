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

void RateUsTutorial::Construct() { _rateUsPopup = _needs->mUI.GetWindow<RateUsPopup>(); }

bool RateUsTutorial::IsNotEnded() const {
    return _needs->gameStats.LevelNumber() == 0 && !_needs->prefsManager.HasKey(PrefKeys::RateUsAsked);
}

// Both may take several visits. Nobody can tell before some zones are open.
void RateUsTutorial::Subscribe() {
    static constexpr int KnowsThePark = 3; // star level
    Disposable.Add(First(
        _needs->levelStats.Station(StationType::Slide).UpgradedLevelNumber,
        [](int level) { return level >= SlideLevel; },
        [this](int) {
            Disposable.Add(First(
                _needs->levelStats.StarsLevel, [](int level) { return level >= KnowsThePark; },
                [this](int) { Ask(); }));
        }));
}

void RateUsTutorial::Ask() {
    const auto open = [this](std::function<void()> onFinished) {
        Disposable.Add(_rateUsPopup->Closed1.SubscribeOnce(std::move(onFinished)));
        _needs->prefsManager.SetInt(PrefKeys::RateUsAsked, 1);
        _rateUsPopup->OpenByFade();
    };
    _needs->unaskedOffers.Add({"RateUsTutorial", 70}, open, {.isForMoney = false});
}
