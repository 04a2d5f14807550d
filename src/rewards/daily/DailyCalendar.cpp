#include "rewards/daily/DailyCalendar.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>

#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "engine/content/Services.h"
#include "rewards/travelbox/TravelBox.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/time/LocalDays.h"

namespace RemoteKeys {
static const RemoteKey<bool> UseTravelBoxInDailyReward{"use_travel_box_in_daily_reward"};
} // namespace RemoteKeys

static void CheckCalendar(ContentCheck& check, const std::string& name) {
    DailyCalendar calendar;
    check.templates.ReadInto(calendar, name);
    if (calendar._days.empty()) throw ContentError("/_days", "a calendar has at least one day");
    for (const TravelBoxDay& travel : calendar._travelBoxDays)
        if (travel._index < 0 || travel._index >= static_cast<int>(calendar._days.size()))
            throw ContentError("/_travelBoxDays", "there is no such day");
}
static const DocumentKind dailyRewardsKind("config/DailyRewards", &CheckCalendar);
static const ServiceKind<DailyCalendar> dailyCalendarKind;

namespace PrefKeys {
static const PrefKey<int> LastDailyRewardIndex{"LastDailyRewardIndex"};
static const PrefKey<std::string> LastDailyRewardDate{"LastDailyRewardDate"};
} // namespace PrefKeys

void DailyCalendar::Construct(Templates& templates) {
    templates.ReadInto(*this, "config/DailyRewards");
    const MRemoteConfig& remote = _needs->mRemoteConfig;
    const bool areThere = remote.GetBooleanValue(RemoteKeys::UseTravelBox) &&
                          remote.GetBooleanValue(RemoteKeys::UseTravelBoxInDailyReward) &&
                          _needs->travelBox.CheckForLoading();
    if (!areThere) return;
    for (TravelBoxDay& travel : _travelBoxDays)
        _days.at(static_cast<std::size_t>(travel._index)) = std::move(travel._day);
}

bool DailyCalendar::IsRewardAvailable() const { return IsAvailableOn(Today(_needs->clock)); }

bool DailyCalendar::IsAvailableOn(LocalDay day) const {
    const auto last = LoadJsonDay(_needs->prefsManager, _needs->clock, PrefKeys::LastDailyRewardDate);
    return !last || *last < day || IsFromWrongClock(_needs->clock, *last);
}

// Saves of another version may have had more days.
std::size_t DailyCalendar::NextIndex() const {
    const int days = static_cast<int>(_days.size());
    const int last = _needs->prefsManager.GetInt(PrefKeys::LastDailyRewardIndex, -1);
    return static_cast<std::size_t>(std::clamp(last, -1, days - 1) + 1) % _days.size();
}
double DailyCalendar::SecondsToNextDay() const { return SecondsToMidnight(_needs->clock); }

// In one write: killed at any moment, the player has the reward or can still take it.
bool DailyCalendar::Collect(int multiplier, const Object* from, std::optional<Instant> asked) {
    const Instant moment = asked.value_or(_needs->clock.Now());
    if (!IsAvailableOn(DayOf(_needs->clock, moment))) return false;
    PrefsManager& prefs = _needs->prefsManager;
    const PrefsManager::Batch together(prefs);
    const std::size_t index = NextIndex();
    prefs.SetInt(PrefKeys::LastDailyRewardIndex, static_cast<int>(index));
    SaveJsonTime(prefs, _needs->clock, PrefKeys::LastDailyRewardDate, moment);
    const CalendarDay& day = _days[index];
    const std::string source = fmt::format("daily_reward_{}", index + 1);
    for (const DailyGift& gift : day._gifts)
        gift._reward->Give(_needs->rewardEvents, from, {.multiplier = multiplier, .sourceType = source});
    if (day._holdsTravelBox) _needs->travelBox.GiveFromCalendar(multiplier);
    return true;
}
