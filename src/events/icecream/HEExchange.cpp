/*
 * Gives ice cream for watched ads, up to a daily limit, and in exchange for gems. The ad side
 * rests on three prefs: the number of attempts, the time that tells which day they count for, and
 * the time the cooldown runs from. GiveForAd writes them and then refreshes the flag behind
 * HasOffer.
 */
#include "events/icecream/HEExchange.h"

#include <algorithm>
#include <cmath>

#include "analytics/events/EconomyEvents.h"
#include "core/stats/GameStats.h"
#include "events/icecream/HybridEventConfig.h"
#include "events/icecream/IceCreamReward.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/time/LocalDays.h"
#include "saves/time/SavedTimes.h"

static const PrefKey<int> AttemptsKey{"HEI_Attempts"};
static const PrefKey<std::string> CycleStartKey{"HEI_CycleStart"}; // the last ad, whose day attempts count for
static const PrefKey<std::string> FreeLockKey{"HEI_FreeLock"};     // the last ad, unless it was the day's last
static constexpr const char* SourceType = "ice_cream_exchange_shop";
static constexpr GemRewardSource Source = GemRewardSource::season_event_exchange_shop;

int HEExchange::MostAttempts() const { return static_cast<int>(_needs.config._exchange._rewardsIceCream.size()); }

int HEExchange::Attempts() const {
    ForgetWrongTime(_needs.prefs, _needs.clock, CycleStartKey);
    const auto day = LoadDay(_needs.prefs, _needs.clock, CycleStartKey);
    // A missing or earlier day counts as no attempts, so nothing has to reset the number at
    // midnight. The clamp covers a saved number larger than the reward list.
    const bool isOver = !day || *day < Today(_needs.clock);
    return isOver ? 0 : std::clamp(_needs.prefs.GetInt(AttemptsKey), 0, MostAttempts());
}

double HEExchange::GetCooldownLeft() const {
    if (Attempts() >= MostAttempts()) return SecondsToMidnight(_needs.clock);
    if (Attempts() == 0 || !_needs.prefs.HasKey(FreeLockKey)) return 0;
    const Instant last = LoadTime(_needs.prefs, _needs.clock, FreeLockKey);
    const double since = std::chrono::duration<double>(_needs.clock.Now() - last).count();
    // The distance counts in either direction: with a cooldown of 600, an ad 200 seconds ago
    // leaves 400, and so does a saved time 200 seconds ahead. The wait thus never exceeds the
    // cooldown.
    return std::max(0., _needs.config._exchange._cooldown - std::abs(since));
}

HEExchange::AdOffer HEExchange::NextOffer() const {
    // Once the attempts are used up the last reward stays on offer: with 5 rewards, 5 attempts
    // give index 4.
    const int next = std::min(Attempts(), MostAttempts() - 1);
    return {_needs.config._exchange._rewardsIceCream[static_cast<std::size_t>(next)], Today(_needs.clock)};
}

void HEExchange::GiveForAd(const AdOffer& offer, const Object* from) {
    const PrefsManager::Batch together(_needs.prefs);
    IceCreamReward(offer.iceCream, Source)
        .Give(_needs.rewardEvents, from, {.sourceType = SourceType + std::string("_rewarded")});
    // An ad offered before midnight still pays, but takes no attempt from the new day.
    if (offer.day < Today(_needs.clock)) return Refresh();
    // Must be worked out before CycleStartKey is saved. With 3 attempts left from yesterday this
    // gives 1; after the save they would pass for today's and give 4.
    const int attempts = std::min(Attempts() + 1, MostAttempts());
    SaveTime(_needs.prefs, _needs.clock, CycleStartKey);
    _needs.prefs.SetInt(AttemptsKey, attempts);
    if (attempts < MostAttempts())
        SaveTime(_needs.prefs, _needs.clock, FreeLockKey);
    else
        _needs.prefs.DeleteKey(FreeLockKey);
    Refresh();
}

bool HEExchange::SwapGems(const Object* from) {
    const HEExchangeConfig& exchange = _needs.config._exchange;
    if (_needs.gameStats.HardBalance().Get() < exchange._swapGemCurrency) return false;
    {
        const PrefsManager::Batch together(_needs.prefs);
        _needs.gameStats.RegisterHardTransaction(-exchange._swapGemCurrency);
        IceCreamReward(exchange._swapIceCream, Source)
            .Give(_needs.rewardEvents, from, {.sourceType = SourceType + std::string("_gems")});
    }
    _needs.economyEvents.OnGemsPayment(SourceType, exchange._swapGemCurrency, "ice_cream", "ice_cream",
                                       exchange._swapIceCream);
    return true;
}
