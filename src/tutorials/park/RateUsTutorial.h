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

    using BaseTutorial::BaseTutorial;
    void Construct();
    static constexpr auto Inject = &RateUsTutorial::Construct;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void Ask();

    friend Container;
    struct Needs {
        UnaskedOffers& unaskedOffers;
        const MUI& mUI;
        const GameStats& gameStats;
        const LevelStats& levelStats;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    Ref<RateUsPopup> _rateUsPopup;
};
