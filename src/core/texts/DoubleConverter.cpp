#include "core/texts/DoubleConverter.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>
#include <cctype>
#include <cmath>
#include <stdexcept>

#include "core/texts/LargeNumberStaticData.h"
#include "core/texts/Truncate.h"
#include "saves/InvariantNumbers.h"

namespace {

constexpr const char* InfinityText = "Infinity";
const auto& Abbreviations = LargeNumberStaticData::Data;

// Keeps three digits of a value whose power of a thousand is known.
double RoundToThreeNumber(double value, int power, int digits) {
    for (double m = value / std::pow(10., power); m >= 10; m /= 10) ++digits;
    return Truncate(value, power + digits);
}

std::string WithoutEmptyEnd(std::string text) {
    text.erase(text.find_last_not_of('0') + 1);
    text.erase(text.find_last_not_of('.') + 1);
    return text;
}

} // namespace

double DoubleConverter::GetRightRounded(double value, bool showSmallWhenHundred, int digits, bool floor) {
    if (!std::isfinite(value)) return value;
    if (value < 100 && !showSmallWhenHundred) value = floor ? std::floor(value) : std::nearbyint(value);
    if (value < 1) return Truncate(value, -FractionPartMaxDigits);
    int power = -3;
    double bound = 1;
    do {
        bound *= 1000;
        power += 3;
    } while (value >= bound);
    return RoundToThreeNumber(value, power, digits);
}

bool DoubleConverter::Covers(double owned, double price) {
    return GetRightRounded(owned, false, -FractionPartMaxDigits, true) >= GetRightRounded(price);
}

std::string DoubleConverter::ToPrettyString(double value, const Style& style) {
    if (std::isnan(value)) return "0";
    if (value < 0) return "-" + ToPrettyString(-value, style);
    if (std::isinf(value)) return InfinityText;

    double amount = GetRightRounded(value, style.showSmallWhenHundred, -FractionPartMaxDigits, style.floor);
    if (amount < 1) return style.showSmallAmounts ? fmt::format("0.{:02}", static_cast<int>(amount * 100)) : "0";
    if (amount < 100) {
        const int whole = static_cast<int>(amount);
        if (!style.showSmallAmounts || !style.showDot) return fmt::format("{}", whole);
        const double rest = amount - whole;
        return WithoutEmptyEnd(amount < 10 ? fmt::format("{}.{:02}", whole, static_cast<int>(rest * 100))
                                           : fmt::format("{}.{}", whole, static_cast<int>(rest * 10)));
    }
    if (amount < 999.5) return fmt::format("{}", static_cast<int>(amount + 0.5));

    std::size_t i = 1;
    while (amount > 999999.5) {
        amount = std::nearbyint(amount / 1000);
        if (++i == Abbreviations.size()) return InfinityText;
    }
    std::string text = fmt::format("{}", static_cast<int>(amount + 0.5) / 10); // in hundredths of what the letters say
    if (style.showDot)
        text = WithoutEmptyEnd(text.insert(text.size() - FractionPartMaxDigits, "."));
    else
        text.erase(text.size() - FractionPartMaxDigits);
    return text + (style.useSpace ? " " : "") + Abbreviations[i].Abbreviation;
}

std::string DoubleConverter::ToPercentString(double percent) {
    return WithoutEmptyEnd(fmt::format("{:.1f}", percent)) + "%";
}

std::string DoubleConverter::DoubleToString(double value) {
    double amount = GetRightRounded(value);
    std::size_t i = 0;
    while (amount > 1000) {
        amount /= 1000;
        if (++i == Abbreviations.size()) return InfinityText;
    }
    return fmt::format("{:.15g}", amount) + Abbreviations[i].Abbreviation;
}

double DoubleConverter::StringToDouble(std::string_view text) {
    const std::size_t numberLength = text.find_last_of("0123456789.,") + 1;
    if (numberLength == 0) return 0;
    const std::string_view letters = text.substr(numberLength);
    const auto known = std::ranges::find_if(
        Abbreviations, [&](const auto& data) { return IsStringEqual(data.Abbreviation, letters); });
    const auto number = ParseInvariant(text.substr(0, numberLength));
    if (!number) throw std::invalid_argument("no number: '" + std::string(text) + "'");
    return *number * std::pow(10., known == Abbreviations.end() ? 0 : known->ZerosCount);
}

bool DoubleConverter::IsStringEqual(std::string_view a, std::string_view b) {
    return std::ranges::equal(a, b,
                              [](unsigned char x, unsigned char y) { return std::tolower(x) == std::tolower(y); });
}

std::string DoubleConverter::CutEmptyDecimalPart(std::string_view value) {
    const std::size_t dot = value.find('.');
    if (dot == value.npos) return std::string(value);
    std::size_t end = value.find_first_not_of("0123456789", dot + 1);
    if (end == value.npos) end = value.size();
    const std::size_t last = value.substr(0, end).find_last_not_of('0');
    return std::string(value.substr(0, last == dot ? dot : last + 1)) + std::string(value.substr(end));
}
