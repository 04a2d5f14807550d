#include "app/WallClock.h"

#include <cstdio>
#include <stdexcept>

#include "core/script/Answers.h"

static const AnswerOf<Clock> clockAnswer("clock", [](const Clock& clock) {
    const Instant now = clock.Now();
    return WallClock{now, std::chrono::duration_cast<std::chrono::minutes>(clock.ZoneAt(now))}.Text();
});

WallClock WallClock::Read(const std::string& text) {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0, zoneHours = 0, zoneMinutes = 0, end = 0;
    char sign = '+';
    const int read = std::sscanf(text.c_str(), "%d-%d-%d %d:%d:%d %c%d:%d%n", &year, &month, &day, &hour, &minute,
                                 &second, &sign, &zoneHours, &zoneMinutes, &end);
    const std::chrono::year_month_day date(std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                                           std::chrono::day(static_cast<unsigned>(day)));
    if (read != 9 || end != static_cast<int>(text.size()) || (sign != '+' && sign != '-') || !date.ok() || hour < 0 ||
        hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59)
        throw std::invalid_argument("a clock reads like 2026-03-05 14:07:09 +03:00, not '" + text + "'");
    const std::chrono::minutes ahead(zoneHours * 60 + zoneMinutes);
    const std::chrono::minutes zone = sign == '-' ? -ahead : ahead;
    return {std::chrono::sys_days(date) + std::chrono::hours(hour) + std::chrono::minutes(minute) +
                std::chrono::seconds(second) - zone,
            zone};
}

WallClock WallClock::OfMachine() {
    Clock machine;
    machine.FollowMachine();
    const Instant now = machine.Now();
    return {now, std::chrono::duration_cast<std::chrono::minutes>(machine.ZoneAt(now))};
}

std::string WallClock::Text() const {
    const Instant local = at + zone;
    const auto day = std::chrono::floor<std::chrono::days>(local);
    const std::chrono::year_month_day date(day);
    const std::chrono::hh_mm_ss time(std::chrono::floor<std::chrono::seconds>(local - day));
    const auto ahead = std::chrono::abs(zone).count();
    char text[64];
    std::snprintf(text, sizeof text, "%04d-%02u-%02u %02d:%02d:%02d %c%02d:%02d", static_cast<int>(date.year()),
                  static_cast<unsigned>(date.month()), static_cast<unsigned>(date.day()),
                  static_cast<int>(time.hours().count()), static_cast<int>(time.minutes().count()),
                  static_cast<int>(time.seconds().count()), zone.count() < 0 ? '-' : '+', static_cast<int>(ahead / 60),
                  static_cast<int>(ahead % 60));
    return text;
}

std::chrono::seconds ReadSpan(const std::string& text) {
    static constexpr long Longest = 100L * 365 * 86400; // beyond it a date has no text that saves could keep
    const char* rest = text.c_str();
    const bool isBack = *rest == '-';
    if (*rest == '+' || *rest == '-') ++rest;
    std::chrono::seconds span{0};
    do {
        long count = 0;
        char unit = 0;
        int end = 0;
        if (std::sscanf(rest, "%ld%c%n", &count, &unit, &end) != 2) unit = 0;
        const int seconds = unit == 'd' ? 86400 : unit == 'h' ? 3600 : unit == 'm' ? 60 : unit == 's' ? 1 : 0;
        if (!seconds) throw std::invalid_argument("a span of time reads like +10h or 1d2h30m5s, not '" + text + "'");
        if (count < 0 || count > Longest / seconds)
            throw std::invalid_argument("a span of time is at most 100 years, not '" + text + "'");
        span += std::chrono::seconds(count * seconds);
        rest += end;
    } while (*rest);
    return isBack ? -span : span;
}
