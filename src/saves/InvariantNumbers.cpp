#include "saves/InvariantNumbers.h"

#include <charconv>
#include <cmath>
#include <utility>

namespace {

constexpr std::string_view InfinityText = "Infinity", NotANumberText = "NaN";
constexpr int LargestPlainExponent = 14, SmallestPlainExponent = -4; // beyond them the exponent is written

template <class Number>
std::string ToText(Number number) {
    if (std::isnan(number)) return std::string(NotANumberText);
    if (std::isinf(number)) return (number < 0 ? "-" : "") + std::string(InfinityText);
    char buffer[64];
    const auto written = std::to_chars(buffer, buffer + sizeof buffer, number, std::chars_format::scientific);
    const std::string_view shortest(buffer, static_cast<std::size_t>(written.ptr - buffer));
    const std::size_t e = shortest.find('e');
    int exponent = 0;
    std::from_chars(shortest.data() + e + (shortest[e + 1] == '+' ? 2 : 1), written.ptr, exponent);
    if (exponent > LargestPlainExponent || exponent < SmallestPlainExponent) {
        std::string text(shortest);
        text[e] = 'E';
        return text;
    }
    const auto fixed = std::to_chars(buffer, buffer + sizeof buffer, number, std::chars_format::fixed);
    return {buffer, fixed.ptr};
}

} // namespace

std::string ToInvariantText(double number) { return ToText(number); }
std::string ToInvariantText(float number) { return ToText(number); }

std::optional<double> ParseInvariant(std::string_view text) {
    std::string digits;
    bool isNegative = false, hasSign = false, isOpen = false, isClosed = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        const bool isInExponent = !digits.empty() && (digits.back() == 'e' || digits.back() == 'E');
        if (c == ' ' || (c >= '\t' && c <= '\r')) {
            continue;
        } else if ((c == '-' || c == '+') && !isInExponent) {
            if (std::exchange(hasSign, true)) return {};
            isNegative = c == '-';
        } else if (c == '(') {
            if (std::exchange(isOpen, true) || !digits.empty()) return {};
        } else if (c == ')') {
            if (std::exchange(isClosed, true) || !isOpen) return {};
        } else if (text.substr(i).starts_with("\u00A4")) { // the currency sign of no country
            ++i;
        } else if (c != ',' && !(c == '+' && isInExponent)) {
            digits += c;
        }
    }
    if (isOpen != isClosed || (isOpen && hasSign)) return {};
    const double sign = isNegative || isOpen ? -1 : 1;
    if (digits == InfinityText) return sign * HUGE_VAL;
    if (digits == NotANumberText) return std::nan("");
    if (digits.empty() || !(std::isdigit(static_cast<unsigned char>(digits[0])) || digits[0] == '.')) return {};
    double number = 0;
    const char* const end = digits.data() + digits.size();
    const auto read = std::from_chars(digits.data(), end, number);
    if (read.ec != std::errc() || read.ptr != end) return {};
    return sign * number;
}
