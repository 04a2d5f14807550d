#pragma once
#include <sstream>

#include "events/periods/MGameEvent.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "saves/PrefsManager.h"
#include "support/TestPark.h"

// A park in which live events take place, and a player who comes and goes at any time of any year.
struct LiveEventPark : TestPark {
    // Only those events take place that the test switches on.
    explicit LiveEventPark(Remotes remotes = {}, const std::vector<Plan>& buildings = {})
        : TestPark(WithoutOthers(std::move(remotes))) {
        auto& stars = level->Owner().Add<LevelProgression>(); // live events need none here
        stars._levelStarsDatas.resize(4);
        stars._buildingUnlockDatas.resize(1);
        level->_levelProgression = stars;
        for (const Plan& plan : buildings) Build(plan);
        Open();
        Prefs().DeleteKey(PrefKeys::FirstSessionDateTime); // no time is before the player's first day
    }

    static Remotes WithoutOthers(Remotes remotes) {
        for (const char* event : {"is_challenge_enabled", "use_ice_cream_event", "use_candy_shop"})
            remotes.emplace(event, "false");
        return remotes;
    }
    static LocalInstant Moment(const std::string& text) { // "2025-03-10 14:20"
        std::istringstream in(text);
        int year = 0;
        unsigned month = 0, day = 0;
        long hour = 0, minute = 0;
        char dash = 0;
        in >> year >> dash >> month >> dash >> day >> hour >> dash >> minute;
        return std::chrono::local_days{std::chrono::year{year} / month / day} + std::chrono::hours(hour) +
               std::chrono::minutes(minute);
    }
    void SetClock(const std::string& text, std::chrono::minutes zone = {}) {
        process->clock.StartAt(Instant(Moment(text).time_since_epoch() - zone), zone);
    }
    void PlayTo(const std::string& text) { // and a little further: clocks look once a second
        const Clock& clock = process->clock;
        process->clock.Shift(Moment(text) - clock.ToLocal(clock.Now()));
        Run(1.1);
    }
    void ComeBackAt(const std::string& text) {
        process->application.Paused.Raise(true);
        const Clock& clock = process->clock;
        process->clock.Shift(Moment(text) - clock.ToLocal(clock.Now()));
        process->application.Paused.Raise(false);
    }
};

// "Active 03/10 00:00 to 03/14 00:00"
inline std::string Told(const EventPeriod& period) {
    const auto told = [](LocalInstant moment) {
        const auto day = std::chrono::floor<std::chrono::days>(moment);
        const std::chrono::year_month_day date(day);
        const std::chrono::hh_mm_ss time(moment - day);
        return fmt::format("{:02}/{:02} {:02}:{:02}", unsigned(date.month()), unsigned(date.day()),
                           time.hours().count(), time.minutes().count());
    };
    return fmt::format("{} {} to {}", boost::describe::enum_to_string(period.state, ""), told(period.start),
                       told(period.end));
}
