#include "core/texts/RichText.h"

#include <algorithm>
#include <utility>

namespace {

bool BeginsLetter(char c) { return (static_cast<unsigned char>(c) & 0xC0) != 0x80; } // and doesn't go on with one

std::size_t CountLetters(std::string_view text) {
    return static_cast<std::size_t>(std::ranges::count_if(text, BeginsLetter));
}

// The next letter or whole tag.
std::string_view NextPiece(std::string_view rest) {
    if (rest.front() == '<') return rest.substr(0, std::min(rest.find('>'), rest.size() - 1) + 1);
    std::size_t length = 1;
    while (length < rest.size() && !BeginsLetter(rest[length])) ++length;
    return rest.substr(0, length);
}
bool IsPicture(std::string_view piece) { return piece.starts_with("<s"); }

template <class Do>
void EachPiece(std::string_view text, Do use) {
    while (!text.empty()) {
        const std::string_view piece = NextPiece(text);
        use(piece);
        text.remove_prefix(piece.size());
    }
}

} // namespace

std::size_t PureLabel::Length() const { return CountLetters(text) + pictures; }

PureLabel GetPureLabel(std::string_view label) {
    PureLabel pure;
    EachPiece(label, [&](std::string_view piece) {
        if (piece.front() != '<') pure.text += piece;
        pure.pictures += IsPicture(piece);
    });
    return pure;
}

std::size_t GetWordLengthNoRichTags(std::string_view word) { return CountLetters(GetPureLabel(word).text); }

std::string WrapString(std::string_view text, std::size_t preferredLength) {
    const std::size_t length = CountLetters(text);
    if (length <= preferredLength) return std::string(text);
    const std::size_t lineLength = length / (length / preferredLength + 1);
    std::string wrapped, word;
    std::size_t inLine = 0;
    const auto endWord = [&] {
        inLine += GetWordLengthNoRichTags(word) + 1;
        const bool isFull = inLine > lineLength;
        wrapped += std::exchange(word, {}) + (isFull ? '\n' : ' ');
        if (isFull) inLine = 0;
    };
    EachPiece(text, [&](std::string_view piece) {
        if (piece == " ")
            endWord();
        else
            word += piece;
    });
    if (text.back() != ' ') endWord();
    return wrapped;
}
