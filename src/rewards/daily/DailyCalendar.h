#pragma once
#include <functional>
#include <optional>

#include "engine/scene/Given.h"
#include "rewards/daily/DailyGift.h"
#include "saves/time/LocalDays.h"

class MRemoteConfig;
class PrefsManager;
class Templates;
class TravelBox;
struct RewardEvents;

struct CalendarDay {
    std::vector<DailyGift> _gifts;
    bool _holdsTravelBox = false; // beside them
};
BOOST_DESCRIBE_STRUCT(CalendarDay, (), (_gifts, _holdsTravelBox))

struct TravelBoxDay {
    int _index = 0; // of the day whose place it takes, from 0
    CalendarDay _day;
};
BOOST_DESCRIBE_STRUCT(TravelBoxDay, (), (_index, _day))

// Daily rewards, a present for each login day: the next one of the calendar, whether or not they came the day before.
// After the last one it begins again. assets/config/DailyRewards.json has the presents.
class DailyCalendar {
public:
    std::vector<CalendarDay> _days;
    std::vector<TravelBoxDay> _travelBoxDays; // while there is a travel box

    void Construct(Templates& templates);
    static constexpr auto Inject = &DailyCalendar::Construct;

    bool IsRewardAvailable() const; // today's wasn't taken yet
    std::size_t NextIndex() const;  // of the day that the next claim pays
    double SecondsToNextDay() const;

    // Gives it so many times, the icons flying from there. False when that day's was taken: today's, or that of the
    // moment in which an ad was asked for it.
    bool Collect(int multiplier, const Object* from = nullptr, std::optional<Instant> asked = {});

private:
    bool IsAvailableOn(LocalDay day) const;

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        const Clock& clock;
        RewardEvents& rewardEvents;
        const MRemoteConfig& mRemoteConfig;
        TravelBox& travelBox;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(DailyCalendar, (), (_days, _travelBoxDays))
