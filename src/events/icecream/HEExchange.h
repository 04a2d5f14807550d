#pragma once
#include "engine/reactive/Reactive.h"

class Clock;
class GameStats;
class HybridEventConfig;
class MAnalytics;
class Object;
class PrefsManager;
struct RewardEvents;

// Ice cream for who wants more than the buildings bring: some each day for ads, and any time for gems.
class HEExchange {
public:
    struct Needs {
        const HybridEventConfig& config;
        const Clock& clock;
        PrefsManager& prefs;
        RewardEvents& rewardEvents;
        GameStats& gameStats;
        MAnalytics& mAnalytics;
    };
    explicit HEExchange(const Needs& needs) : _needs(needs) {}

    int MostAttempts() const;
    int Attempts() const;                                        // ads watched today
    double GetCooldownLeft() const;                              // seconds until the next one; 0: there is one now
    int NextReward() const;                                      // for that
    const Reactive<bool>& HasOffer() const { return _hasOffer; } // for an ad, as it was when its shop last looked
    void Refresh() { _hasOffer.Set(GetCooldownLeft() <= 0); }
    void GiveForAd(const Object* from = nullptr); // it was watched
    bool SwapGems(const Object* from = nullptr);

private:
    const Needs _needs;
    Reactive<bool> _hasOffer;
};
