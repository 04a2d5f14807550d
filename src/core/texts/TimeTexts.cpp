#include "core/texts/TimeTexts.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <ranges>

#include "core/texts/DoubleConverter.h"

namespace {

std::int64_t Whole(float time) { return static_cast<std::int64_t>(std::floor(std::max(time, 0.f))); }

} // namespace

std::string FormatTimeEVN(float time, int abbreviationAmount, int maxAbbreviationAmount) {
    const std::int64_t seconds = Whole(time);
    if (seconds == 0) return "0s";
    const std::array<std::pair<std::int64_t, char>, 4> counts{
        {{seconds / 86400, 'd'}, {seconds / 3600 % 24, 'h'}, {seconds / 60 % 60, 'm'}, {seconds % 60, 's'}}};
    std::string text;
    for (const auto& [count, letter] : std::ranges::subrange(counts.end() - abbreviationAmount, counts.end()))
        if (count > 0 && maxAbbreviationAmount-- > 0)
            text += fmt::format("{}{}{}", text.empty() ? "" : " ", count, letter);
    return text;
}

std::string FormatTimeMMSS(float time) {
    if (time < 0) return {};
    return fmt::format("{:02}:{:02}", Whole(time) / 60, Whole(time) % 60);
}

std::string FormatTimeHHMMSS(float time) {
    const std::int64_t seconds = Whole(time);
    return fmt::format("{:02}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

std::string FormatTimeBig(float time) {
    const std::int64_t seconds = Whole(time), tenths = seconds % 3600 / 360;
    if (seconds < 60) return fmt::format("{}s", seconds);
    if (seconds < 3600) return fmt::format("{}m", seconds / 60);
    return tenths > 0 ? fmt::format("{}.{}h", seconds / 3600, tenths) : fmt::format("{}h", seconds / 3600);
}

std::string FormatTimeEV2(float time) { return FormatTimeEVN(time, 2, 4); }
std::string FormatTimeEV3(float time) { return FormatTimeEVN(time, 3, 4); }
std::string FormatTimeEV4(float time) { return FormatTimeEVN(time, 4, 4); }
std::string FormatTimeEV4Max3(float time) { return FormatTimeEVN(time, 4, 3); }
std::string FormatTimeEV4Max2(float time) { return FormatTimeEVN(time, 4, 2); }

std::string TimerUtility::ConvertToTime(float totalSeconds, bool isFullStrings) {
    const float minutes = totalSeconds / 60;
    if (minutes < 1) return fmt::format("{:.0f} {}", totalSeconds, isFullStrings ? "sec" : "s");
    return DoubleConverter::CutEmptyDecimalPart(fmt::format("{:.7g}", minutes)) + (isFullStrings ? " min" : " m");
}

std::string TimerUtility::FormatSeconds(double seconds) {
    const auto minutes = static_cast<std::int64_t>(std::nearbyint(seconds / 60));
    std::string text;
    if (minutes >= 60) text += fmt::format("{}h", minutes / 60);
    if (minutes % 60 > 0) text += fmt::format("{}m", minutes % 60);
    return text;
}

std::string TimerUtility::Convert(float totalSeconds) {
    const auto seconds = static_cast<std::int64_t>(std::ceil(std::max(totalSeconds, 0.f)));
    return fmt::format("{:02}:{:02}", seconds / 60, seconds % 60);
}
