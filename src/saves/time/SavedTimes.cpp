/*
 * Keeps moments as local text of 26 characters, such as "03/05/2024 14:07:09 PM +03", with whole
 * seconds and the whole hours of the zone. LoadTime reads them through ParseToTime, which corrects
 * what ParseToTimeAhead finds. A missing key and a text that can't be read both give the present
 * moment, so for callers no time has passed.
 */
#include "saves/time/SavedTimes.h"

#include <spdlog/fmt/fmt.h>

#include <cstdio>

#include "saves/PrefsManager.h"

using namespace std::chrono;

std::string ParseForSaves(const Clock& clock, Instant moment) {
    const LocalInstant local = clock.ToLocal(moment);
    const auto day = floor<days>(local);
    const year_month_day date(day);
    const hh_mm_ss time(floor<seconds>(local - day));
    // The hours run to 23 in spite of AM and PM. Of a zone the minutes are cut off: +05:30 is
    // saved as "+05".
    return fmt::format("{:02}/{:02}/{:04} {:02}:{:02}:{:02} {} {:+03}", unsigned(date.month()), unsigned(date.day()),
                       int(date.year()), time.hours().count(), time.minutes().count(), time.seconds().count(),
                       time.hours() < hours(12) ? "AM" : "PM", duration_cast<hours>(clock.ZoneAt(moment)).count());
}

Instant ParseToTimeAhead(const Clock& clock, const std::string& text) {
    unsigned month = 0, day = 0, hour = 0, minute = 0, second = 0;
    int year = 0, zone = 0, length = 0;
    char half = 0, sign = 0;
    const int read = std::sscanf(text.c_str(), "%2u/%2u/%4d %2u:%2u:%2u %cM %c%2d%n", &month, &day, &year, &hour,
                                 &minute, &second, &half, &sign, &zone, &length);
    const year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
    // Nine values and 26 characters mean that the whole text was read. The half of the day has to
    // agree with the hour: "14" with "AM" is refused.
    const bool isMoment = read == 9 && length == 26 && text.size() == 26 && date.ok() && hour < 24 && minute < 60 &&
                          second < 60 && half == (hour < 12 ? 'A' : 'P') && (sign == '+' || sign == '-') && zone >= 0;
    if (!isMoment) return clock.Now();
    const Instant asIfUtc = sys_days(date) + hours(hour) + minutes(minute) + seconds(second);
    const hours saved(sign == '-' ? -zone : zone);
    // Half hours of a zone aren't saved: they are those of the device as long as the hours are the same.
    const Instant asLocal = clock.FromLocal(LocalInstant(asIfUtc.time_since_epoch()));
    // "14:00:00 PM +05" on a device still at +05:30 is 08:30 in UTC. On one that is now at +03:00
    // it is 14 - 5, so 09:00, half an hour late.
    return duration_cast<hours>(clock.ZoneAt(asLocal)) == saved ? asLocal : asIfUtc - saved;
}

// Half hours of a zone that the player has left aren't known: what seems to lie just ahead happened just now.
Instant ParseToTime(const Clock& clock, const std::string& text) {
    const Instant moment = ParseToTimeAhead(clock, text), now = clock.Now();
    const bool isJustAhead = moment > now && moment < now + hours(1);
    // If the present zone would write the same text, no half hour was lost: the clock was set
    // back, and the moment stays ahead.
    return isJustAhead && ParseForSaves(clock, moment) != text ? now : moment;
}

Instant GetThatDay(const Clock& clock, Instant moment) { return clock.FromLocal(floor<days>(clock.ToLocal(moment))); }
// Goes to the nearest midnight: 11:59 on 5 March gives the start of the 5th, 12:00 that of the
// 6th, if the clocks don't change that day.
Instant GetDateSnappedToDay(const Clock& clock, Instant moment) { return GetThatDay(clock, moment + hours(12)); }

void SaveTime(PrefsManager& prefs, const Clock& clock, std::string_view key) {
    SaveTime(prefs, clock, key, clock.Now());
}
void SaveTime(PrefsManager& prefs, const Clock& clock, std::string_view key, Instant moment) {
    prefs.SetString(key, ParseForSaves(clock, moment));
}
Instant LoadTime(const PrefsManager& prefs, const Clock& clock, std::string_view key) {
    return prefs.HasKey(key) ? ParseToTime(clock, prefs.GetString(key)) : clock.Now();
}

// Up to a day ahead is let pass, so a small correction of the clock doesn't make a moment wrong.
bool IsFromWrongClock(const Clock& clock, Instant happened) { return happened > clock.Now() + days(1); }

bool ForgetWrongTime(PrefsManager& prefs, const Clock& clock, std::string_view key) {
    // A missing key loads as the present moment, which isn't wrong: nothing is deleted, and the
    // answer is false.
    if (!IsFromWrongClock(clock, LoadTime(prefs, clock, key))) return false;
    prefs.DeleteKey(key);
    return true;
}
