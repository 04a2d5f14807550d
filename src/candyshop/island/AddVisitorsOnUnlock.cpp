/*
 * Raises the number of visitors once in each event, and stores the event's start date under the
 * component's key as the mark.
 */
#include "candyshop/island/AddVisitorsOnUnlock.h"

#include <spdlog/spdlog.h>

#include "candyshop/progress/CandyShopProgress.h"
#include "core/stats/LevelStats.h"
#include "engine/content/ContentKind.h"
#include "saves/PrefKeysOfEach.h"
#include "saves/PrefsManager.h"

static const PrefKeysOfEach<std::string, AddVisitorsHiddedKey> AddedIn{"EventAddVisitorsOnUnlock"};

static const ContentKind<AddVisitorsOnUnlock> addVisitorsOnUnlockKind;

void AddVisitorsOnUnlock::Start() {
    const std::string key = AddedIn(_key);
    const std::string& event = _needs->candyShopProgress.EventStartDate();
    PrefsManager& prefs = _needs->prefsManager;
    // Without a date nothing is added. Components with the same key share the mark, so only the
    // first one adds its visitors.
    if (event.empty() || prefs.GetString(key) == event) return;
    spdlog::warn("Add visitors {}", _visitorsAmount);
    const PrefsManager::Batch batch(prefs);
    prefs.SetString(key, event);
    _needs->levelStats.VisitorAmount.Set(_needs->levelStats.VisitorAmount.Get() + _visitorsAmount);
}
