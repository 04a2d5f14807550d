#pragma once
#include "tutorials/BaseTutorial.h"

class GameStats;
class MUI;
class PrefsManager;
class RateUsPopup;
class UnaskedOffers;
struct LevelStats;

// Asks for stars once, when the first slide and its park have come far.
class RateUsTutorial : public BaseTutorial {
public:
    static constexpr int SlideLevel = 23;

    RateUsTutorial(TutorialSystem& mainTutorial, UnaskedOffers& unaskedOffers, const MUI& ui,
                   const GameStats& gameStats, const LevelStats& levelStats, PrefsManager& prefs);

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void Ask();

    UnaskedOffers& _unaskedOffers;
    RateUsPopup& _rateUsPopup;
    const GameStats& _gameStats;
    const LevelStats& _levelStats;
    PrefsManager& _prefs;
};
