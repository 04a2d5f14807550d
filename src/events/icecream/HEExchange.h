#pragma once
#include "engine/reactive/Reactive.h"
#include "saves/time/LocalDays.h"

class Clock;
class EconomyEvents;
class GameStats;
class HybridEventConfig;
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
        EconomyEvents& economyEvents;
    };
    struct AdOffer {
        int iceCream = 0;
        LocalDay day{}; // an ad that ends after midnight takes none of the new day's
    };
    explicit HEExchange(const Needs& needs) : _needs(needs) {}

    int MostAttempts() const;
    int Attempts() const;           // ads watched today
    double GetCooldownLeft() const; // seconds until the next one; 0: there is one now
    AdOffer NextOffer() const;
    const Reactive<bool>& HasOffer() const { return _hasOffer; } // for an ad, as it was when its shop last looked
    void Refresh() { _hasOffer.Set(GetCooldownLeft() <= 0); }
    void GiveForAd(const AdOffer& offer, const Object* from = nullptr); // it was watched
    void GiveForAd(const Object* from = nullptr) { GiveForAd(NextOffer(), from); }
    bool SwapGems(const Object* from = nullptr);

private:
    const Needs _needs;
    Reactive<bool> _hasOffer;
};
