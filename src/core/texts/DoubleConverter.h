#pragma once
#include <string>
#include <string_view>

// Writes big numbers as players read them: three digits and a letter or two, "1.23K".
struct DoubleConverter {
    static constexpr int FractionPartMaxDigits = 2;

    struct Style {
        bool showSmallAmounts = true;      // below 1, and the decimals below 100
        bool useSpace = false;             // before the letters
        bool showDot = true;               // else only the whole part
        bool showSmallWhenHundred = false; // else amounts below 100 become whole numbers first
        bool floor = false;                // those round down, not to the nearest
    };
    static std::string ToPrettyString(double value, const Style& style);
    static std::string ToPrettyString(double value) { return ToPrettyString(value, Style{}); }

    // "6.9%": with one decimal where there is one, however the value came to be.
    static std::string ToPercentString(double percent);

    // The amount as it is shown, with three digits: what a price must be to mean what it says.
    static double GetRightRounded(double value, bool showSmallWhenHundred = false, int digits = -FractionPartMaxDigits,
                                  bool floor = false);

    // Whether somebody who owns so much can pay so much: who reads the same of both can.
    static bool Covers(double owned, double price);

    // A short text that can be read back, for configurations and saves.
    static std::string DoubleToString(double value);
    static double StringToDouble(std::string_view text); // throws std::invalid_argument when it is no number

    static bool IsStringEqual(std::string_view a, std::string_view b); // but for capitals
    static std::string CutEmptyDecimalPart(std::string_view value);    // "1.50K" to "1.5K", "5.00" to "5"
};
