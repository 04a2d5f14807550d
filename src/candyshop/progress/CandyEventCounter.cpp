/*
 * Keeps its counts in the prefs alone, so it can be made on the spot for a single call, as
 * CandyShopProgress does.
 */
#include "candyshop/progress/CandyEventCounter.h"

#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

namespace PrefKeys {
static const PrefKey<int> CandyEventCount{"CandyEventCount"};
static const PrefKey<int> CandySuperGameCount{"CandySuperGameCount"};
static const PrefKey<std::string> CandyCounterStartDate{"CandyCounterStartDate"};
} // namespace PrefKeys

void CandyEventCounter::UpdateEventCounter(const std::string& eventStartDate) const {
    if (prefs.GetString(PrefKeys::CandyCounterStartDate) == eventStartDate) return;
    // The count and the date belong together: a raised count without its date would be raised
    // again for the same event.
    const PrefsManager::Batch together(prefs);
    prefs.SetInt(PrefKeys::CandyEventCount, prefs.GetInt(PrefKeys::CandyEventCount) + 1);
    prefs.SetString(PrefKeys::CandyCounterStartDate, eventStartDate);
}

void CandyEventCounter::AddSuperGame() const {
    prefs.SetInt(PrefKeys::CandySuperGameCount, prefs.GetInt(PrefKeys::CandySuperGameCount) + 1);
}
