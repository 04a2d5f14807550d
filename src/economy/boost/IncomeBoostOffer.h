#pragma once
#include "economy/income/IncomeBoostSource.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/widgets/drawing/Icon.h"

class MAfkTimer;
class MIncome;
class MRemoteConfig;
class PrefsManager;
struct GlobalBuffStats;

struct OfferConfigJson { // seconds; the remote table can change them
    float MaxTime = 3000, DefaultOfferTime = 300;
};
BOOST_DESCRIBE_STRUCT(OfferConfigJson, (), (MaxTime, DefaultOfferTime))

// The x2 boost: twice the income for a while. Its time runs on while the game is closed, and from park to park.
class IncomeBoostOffer : public Component {
public:
    IconName _icon, _vaultIcon; // in the list of boosts: of the boost, and of what a perk adds to it

    Signal<bool> OfferStatusChanged; // it begins, or ends
    Signal<> OfferTimeIncreased;     // of one that runs

    float TimeRemaining() const;                                                // below 0: it doesn't run
    float FillAmount() const { return TimeRemaining() / _offerConfig.MaxTime; } // of the most that it can have
    float Room() const;                                                         // seconds that it can still be longer
    float DefaultOfferTime() const;                                             // that an ad gives
    float TutorialOfferTime() const;                                            // of the first one, which is free

    bool WasShownYet() const; // to the player, who can't have used it before
    void SetShown();
    bool IsTutorialEnded() const;
    void EndTutorial();

    void GetOffer();
    void GetFreeOffer() { IncrementOfferTime(TutorialOfferTime()); }
    void IncrementOfferTime(float seconds);

    void Construct(MAfkTimer& mAfkTimer);
    static constexpr auto Inject = &IncomeBoostOffer::Construct;
    void Wake() override;
    void Update() override;
    void OnDestroy() override { DisposeBoostSource(); }

private:
    void RegisterBooster(float seconds);
    void StartOffer();
    void EndOffer();
    void EndWhenOver();
    void RegisterBoostSource();
    void DisposeBoostSource();

    friend Container;
    struct Needs {
        const MRemoteConfig& mRemoteConfig;
        MIncome& mIncome;
        MIncomeBoostSources& mIncomeBoostSources;
        const GlobalBuffStats& globalBuffStats;
        PrefsManager& prefsManager;
        const Clock& clock;
    };
    Given<Needs> _needs;
    OfferConfigJson _offerConfig;
    Instant _getTime{}; // when so many seconds were left:
    float _durationLeft = -1;
    bool _isRunning = false;
    std::vector<MIncomeBoostSources::Source> _sources; // listed now
    Subscriptions _lifetime, _pauses;
};
BOOST_DESCRIBE_STRUCT(IncomeBoostOffer, (), (_icon, _vaultIcon))
