/*
 * Turns moments into days of the player's calendar, and writes and reads moments as quoted JSON
 * times. LoadDay reads the form of SavedTimes.h and LoadJsonDay the JSON one; both then go through
 * LaterDay. A text that can't be read is handed to SetAside and its key deleted, so that the next
 * load finds nothing and logs no second error.
 */
#include "saves/time/LocalDays.h"

#include <spdlog/spdlog.h>

#include <algorithm>
#include <cstdio>

#include "saves/PrefsManager.h"
#include "saves/time/SavedTimes.h"

using namespace std::chrono;

LocalDay DayOf(const Clock& clock, Instant moment) { return floor<days>(clock.ToLocal(moment)); }
LocalDay Today(const Clock& clock) { return DayOf(clock, clock.Now()); }

double SecondsToMidnight(const Clock& clock) {
    // The day is added on the calendar and only then converted: at 00:00 of a day with 23 hours
    // this gives 82800, not 86400.
    return duration<double>(clock.FromLocal(Today(clock) + days(1)) - clock.Now()).count();
}

static LocalDay LaterDay(const Clock& clock, Instant moment, LocalDay written) {
    // Taken on 5 March at 23:00 in +03:00, it is 05:00 on 6 March for a player now in +09:00, and
    // counts as the 6th. Travelling west, the written day stays.
    return std::max(written, DayOf(clock, moment));
}

static std::nullopt_t Unreadable(PrefsManager& prefs, std::string_view key, const std::string& text) {
    spdlog::error("{} is no moment: '{}'. It counts as missing", key, text);
    // Setting aside and deleting belong together: with the second alone the text would be lost.
    const PrefsManager::Batch together(prefs);
    prefs.SetAside(key, text);
    prefs.DeleteKey(key);
    return std::nullopt;
}

std::optional<LocalDay> LoadDay(PrefsManager& prefs, const Clock& clock, std::string_view key) {
    if (!prefs.HasKey(key)) return {};
    const std::string text = prefs.GetString(key);
    unsigned month = 0, day = 0;
    int year = 0;
    const bool isRead = std::sscanf(text.c_str(), "%2u/%2u/%4d", &month, &day, &year) == 3;
    const year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
    if (!isRead || !date.ok()) return Unreadable(prefs, key, text);
    // Only the date was checked above. If the rest can't be read, ParseToTime answers with the
    // present moment, and the day becomes today, or the written one if that is later.
    return LaterDay(clock, ParseToTime(clock, text), local_days(date));
}

std::optional<LocalDay> LoadJsonDay(PrefsManager& prefs, const Clock& clock, std::string_view key) {
    const std::optional<JsonTime> time = LoadJsonTime(prefs, clock, key);
    if (!time) return {};
    return LaterDay(clock, time->moment, time->day);
}

std::string ToJsonTime(const Clock& clock, Instant moment) {
    const LocalInstant local = clock.ToLocal(moment);
    const auto day = floor<days>(local);
    const year_month_day date(day);
    const hh_mm_ss time(local - day);
    std::string text =
        fmt::format("\"{:04}-{:02}-{:02}T{:02}:{:02}:{:02}", int(date.year()), unsigned(date.month()),
                    unsigned(date.day()), time.hours().count(), time.minutes().count(), time.seconds().count());
    if (const auto part = time.subseconds().count(); part != 0) {
        // Padded to six places before the zeros at the end go: 45000 microseconds become ".045000"
        // and then ".045". As the part isn't 0, the point is never left bare.
        text += fmt::format(".{:06}", part);
        text.erase(text.find_last_not_of('0') + 1);
    }
    const auto zone = duration_cast<minutes>(clock.ZoneAt(moment)).count();
    // The sign is written by itself, since whole hours would lose it: -30 minutes give 0 hours,
    // but have to read "-00:30".
    return text + fmt::format("{}{:02}:{:02}\"", zone < 0 ? '-' : '+', std::abs(zone) / 60, std::abs(zone) % 60);
}

// Tomorrow still passes, because a day written in a zone further east can be one ahead of today
// here.
bool IsFromWrongClock(const Clock& clock, LocalDay happened) { return happened > Today(clock) + days(1); }

// What follows the seconds: up to seven digits of a second, and the zone; without one it is the player's.
static bool ReadRest(const char* rest, microseconds& part, std::optional<minutes>& zone) {
    if (*rest == '.') {
        auto digit = microseconds(100000);
        // The sixth digit counts single microseconds, and from the seventh on digit is 0:
        // ".1234567" gives 123456.
        for (++rest; *rest >= '0' && *rest <= '9'; ++rest, digit /= 10) part += digit * (*rest - '0');
    }
    if (*rest == '\0') return true;
    char sign = 0;
    int hour = 0, minute = 0, length = 0;
    if (std::string_view(rest) == "Z") {
        zone = minutes(0);
        return true;
    }
    // %n isn't counted in the result, so 3 is a full read. The length shows whether anything
    // follows: "+03:00" has to end after 6 characters.
    const int read = std::sscanf(rest, "%c%2d:%2d%n", &sign, &hour, &minute, &length);
    if (read != 3 || (sign != '+' && sign != '-') || rest[length] != '\0') return false;
    // The sign applies to hours and minutes alike: "-03:30" is -210 minutes.
    zone = (hours(hour) + minutes(minute)) * (sign == '-' ? -1 : 1);
    return true;
}

std::optional<JsonTime> ReadJsonTime(const Clock& clock, const std::string& text) {
    if (text.size() < 2 || text.front() != '"' || text.back() != '"') return {};
    const std::string inside = text.substr(1, text.size() - 2);
    unsigned month = 0, day = 0, hour = 0, minute = 0, second = 0;
    int year = 0, length = 0;
    const int read =
        std::sscanf(inside.c_str(), "%4d-%2u-%2uT%2u:%2u:%2u%n", &year, &month, &day, &hour, &minute, &second, &length);
    const year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
    microseconds part(0);
    std::optional<minutes> zone;
    // The order matters: length is set only once all six numbers were read, and ReadRest starts
    // from it. date.ok() refuses days such as 30 February.
    const bool isMoment = read == 6 && date.ok() && hour < 24 && minute < 60 && second < 60 &&
                          ReadRest(inside.c_str() + length, part, zone);
    if (!isMoment) return {};
    const LocalInstant local = local_days(date) + hours(hour) + minutes(minute) + seconds(second) + part;
    // 14:07:09 with +03:00 is 11:07:09 in UTC; without a zone the player's present one is used.
    // The day stays as written, whatever the zone.
    return JsonTime{zone ? Instant(local.time_since_epoch() - *zone) : clock.FromLocal(local), local_days(date)};
}

void SaveJsonTime(PrefsManager& prefs, const Clock& clock, std::string_view key) {
    SaveJsonTime(prefs, clock, key, clock.Now());
}

void SaveJsonTime(PrefsManager& prefs, const Clock& clock, std::string_view key, Instant moment) {
    prefs.SetString(key, ToJsonTime(clock, moment));
}

std::optional<JsonTime> LoadJsonTime(PrefsManager& prefs, const Clock& clock, std::string_view key) {
    if (!prefs.HasKey(key)) return {};
    const std::string text = prefs.GetString(key);
    if (const auto time = ReadJsonTime(clock, text)) return time;
    return Unreadable(prefs, key, text);
}
