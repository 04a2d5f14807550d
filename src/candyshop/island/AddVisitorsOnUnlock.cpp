#include "candyshop/island/AddVisitorsOnUnlock.h"

#include <spdlog/spdlog.h>

#include <boost/describe/enum_to_string.hpp>

#include "candyshop/progress/CandyShopProgress.h"
#include "core/stats/LevelStats.h"
#include "engine/content/ContentKind.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

static const ContentKind<AddVisitorsOnUnlock> addVisitorsOnUnlockKind;

void AddVisitorsOnUnlock::Start() {
    const std::string key =
        std::string(PrefKeys::EventAddVisitorsOnUnlockPrefix) + boost::describe::enum_to_string(_key, "");
    const std::string& event = _needs->candyShopProgress.EventStartDate();
    PrefsManager& prefs = _needs->prefsManager;
    if (event.empty() || prefs.GetString(key) == event) return;
    spdlog::warn("Add visitors {}", _visitorsAmount);
    const PrefsManager::Batch batch(prefs);
    prefs.SetString(key, event);
    _needs->levelStats.VisitorAmount.Set(_needs->levelStats.VisitorAmount.Get() + _visitorsAmount);
}
