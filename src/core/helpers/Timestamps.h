/*
 * Converts text to a moment in milliseconds and moments of any precision back to a count.
 */
#pragma once
#include <chrono>
#include <stdexcept>
#include <string>

#include "saves/InvariantNumbers.h"

// Moments as services exchange them: milliseconds since 1970, in UTC.
using Timestamp = std::chrono::sys_time<std::chrono::milliseconds>;

inline Timestamp UnixTimestampToDateTime(const std::string& timestamp) {
    const std::optional<double> milliseconds = ParseInvariant(timestamp);
    if (!milliseconds) throw std::invalid_argument("no timestamp: '" + timestamp + "'");
    // The cast drops a fraction: "1500.7" becomes 1500.
    return Timestamp(std::chrono::milliseconds(static_cast<std::int64_t>(*milliseconds)));
}
template <class Duration>
std::int64_t ConvertDateTimeToUnixTimestamp(std::chrono::sys_time<Duration> moment) {
    // Rounds towards the earlier millisecond, also before 1970: -0.5 ms gives -1, not 0.
    return std::chrono::floor<std::chrono::milliseconds>(moment).time_since_epoch().count();
}
