#pragma once
#include <cstddef>
#include <string>
#include <string_view>

// Texts with tags such as "<b>" or "<sprite=3>". Letters are counted, not bytes; a picture counts as one.

struct PureLabel {
    std::string text; // without tags
    std::size_t pictures = 0;
    std::size_t Length() const;
};
PureLabel GetPureLabel(std::string_view label);
std::size_t GetWordLengthNoRichTags(std::string_view word); // without pictures, too

// Breaks a long text into lines of about equal length, between words. It ends with a space or a break.
std::string WrapString(std::string_view text, std::size_t preferredLength);
