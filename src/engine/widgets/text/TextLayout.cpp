#include "engine/widgets/text/TextLayout.h"

#include <algorithm>
#include <cctype>

#include "engine/widgets/drawing/WidgetArt.h"

namespace {

constexpr float SmallestShrunk = 0.75f; // before a text wraps
constexpr float IconSize = 1.15f;       // times the size of the letters beside it
constexpr std::size_t MostEvened = 3;   // lines; longer texts are read as paragraphs, and fill their room

struct Word { // or a space, an icon, the end of a line
    const TextSpan* span;
    Font::Run run;
    float width; // at full size
    bool isSpace;
};

struct Line {
    std::size_t from, to; // words
    float width = 0;      // without the spaces at its end
    float height = 0;
};

std::vector<Word> WordsOf(const std::vector<TextSpan>& text, float size, Font& font) {
    std::vector<Word> words;
    for (const TextSpan& span : text) {
        const float letters = size * span.look.size;
        if (span.endsLine || !span.icon.name.empty()) {
            words.push_back({&span, {}, span.endsLine ? 0 : letters * IconSize, false});
            continue;
        }
        for (std::size_t from = 0; from < span.text.size();) {
            const bool isSpace = span.text[from] == ' ';
            const auto next = isSpace ? span.text.find_first_not_of(' ', from) : span.text.find(' ', from);
            const auto to = std::min(next, span.text.size());
            const Font::Run& run = font.Shape(span.text.substr(from, to - from));
            words.push_back({&span, run, run.width * letters, isSpace});
            from = to;
        }
    }
    return words;
}

std::vector<Line> LinesOf(const std::vector<Word>& words, const TextFrame& frame, float scale, bool wraps,
                          float share = 1) { // of the room
    std::vector<Line> lines;
    const float room = frame.room.x > 0 ? frame.room.x * share / scale : 1e9f;
    Line line{0, 0};
    float x = 0;
    const auto end = [&](std::size_t next) {
        if (line.height == 0) line.height = frame.size * frame.lineHeight;
        lines.push_back(line);
        line = {next, next};
        x = 0;
    };
    for (std::size_t i = 0; i < words.size(); ++i) {
        const Word& word = words[i];
        const TextSpan::Look& look = word.span->look;
        if (word.span->endsLine) {
            end(i + 1);
            continue;
        }
        if (wraps && !word.isSpace && line.width > 0 && x + word.width > room) end(i);
        const float indent = look.indent * frame.room.x / scale;
        if (line.from == line.to) x = line.width = indent;
        x = std::max(x, indent); // it may begin after a bullet
        line.to = i + 1;
        x += word.width;
        if (!word.isSpace) line.width = x;
        line.height = std::max(line.height, frame.size * frame.lineHeight * look.size * look.lineHeight);
    }
    end(words.size());
    return lines;
}

Vec2 SizeOf(const std::vector<Line>& lines) {
    Vec2 size(0);
    for (const Line& line : lines) size = {std::max(size.x, line.width), size.y + line.height};
    return size;
}

// As many lines, of about one length: no word is left alone on the last one.
std::vector<Line> EvenLinesOf(const std::vector<Word>& words, const TextFrame& frame, float scale,
                              std::vector<Line> lines) {
    if (lines.size() < 2 || lines.size() > MostEvened || frame.room.x <= 0) return lines;
    for (float share = 0.95f; share >= 0.5f; share -= 0.05f) {
        std::vector<Line> narrower = LinesOf(words, frame, scale, true, share);
        if (narrower.size() > lines.size() || SizeOf(narrower).x * scale > frame.room.x * share) break;
        lines = std::move(narrower);
    }
    return lines;
}

// "1.5K" becomes "1,5K"; a version such as "2.28.0" is no number.
std::string WithDecimalMark(std::string text, char mark) {
    static constexpr std::string_view Digits = "0123456789", OfNumbers = "0123456789.";
    for (std::size_t from = 0; (from = text.find_first_of(Digits, from)) != text.npos;) {
        const std::size_t end = std::min(text.find_first_not_of(OfNumbers, from), text.size());
        const std::size_t dot = text.find('.', from);
        if (dot < end && dot + 1 < end && text.find('.', dot + 1) >= end) text[dot] = mark;
        from = end;
    }
    return text;
}

std::string WithPercentSign(std::string text, const std::string& sign) {
    for (std::size_t at = 0; (at = text.find('%', at)) != text.npos;) {
        const bool isAfterNumber = at > 0 && std::isdigit(static_cast<unsigned char>(text[at - 1]));
        if (isAfterNumber) text.replace(at, 1, sign);
        at += isAfterNumber ? sign.size() : 1;
    }
    return text;
}

} // namespace

TextLayout LayOut(const std::vector<TextSpan>& text, const TextFrame& frame, WidgetArt& art) {
    std::vector<TextSpan> local = text;
    if (art.decimalMark != '.')
        for (TextSpan& span : local) span.text = WithDecimalMark(std::move(span.text), art.decimalMark);
    if (art.percentSign != "%")
        for (TextSpan& span : local) span.text = WithPercentSign(std::move(span.text), art.percentSign);
    const std::vector<Word> words = WordsOf(local, frame.size, art.font);
    float scale = 1;
    std::vector<Line> lines = LinesOf(words, frame, scale, frame.wraps);
    if (const float width = SizeOf(lines).x; frame.room.x > 0 && width > frame.room.x) {
        scale = std::max(frame.room.x / width, SmallestShrunk);
        if (width * scale > frame.room.x * 1.001f) lines = LinesOf(words, frame, scale, true);
    }
    // More lines than there is room for, or one word that is too long.
    const auto fits = [&] {
        const Vec2 size = SizeOf(lines) * scale;
        return (lines.size() == 1 || frame.room.y <= 0 || size.y <= frame.room.y * 1.001f) &&
               (frame.room.x <= 0 || size.x <= frame.room.x * 1.001f);
    };
    while (!fits() && scale > 0.3f) {
        scale *= 0.95f;
        lines = LinesOf(words, frame, scale, true);
    }
    lines = EvenLinesOf(words, frame, scale, std::move(lines));

    TextLayout laid;
    laid.size = SizeOf(lines) * scale;
    laid.lines = static_cast<int>(lines.size());
    const float capital = art.font.CapitalHeight() * frame.size * scale;
    float top = laid.size.y * 0.5f;
    if (frame.place == TextPlace::Top) top = frame.room.y * 0.5f;
    if (frame.place == TextPlace::Bottom) top = laid.size.y - frame.room.y * 0.5f;
    for (const Line& line : lines) {
        const float height = line.height * scale, width = line.width * scale;
        const float baseline = top - (height + capital) * 0.5f;
        float x = -width * 0.5f;
        if (frame.align == TextAlign::Left) x = -frame.room.x * 0.5f;
        if (frame.align == TextAlign::Right) x = frame.room.x * 0.5f - width;
        const float start = x;
        for (std::size_t i = line.from; i < line.to; ++i) {
            const Word& word = words[i];
            const TextSpan::Look& look = word.span->look;
            x = std::max(x, start + look.indent * frame.room.x);
            const float size = frame.size * look.size * scale, taken = word.width * scale;
            if (!word.span->icon.name.empty())
                laid.pictures.push_back({word.span->icon, {x + taken * 0.5f, baseline + capital * 0.5f}, taken});
            for (const Font::Letter& letter : word.run.letters)
                laid.letters.push_back({letter.glyph, Vec2(x, baseline) + letter.place * size, size, look.color});
            if (look.isStruck) laid.strikes.push_back({{x, baseline + capital * 0.5f}, taken, size, look.color});
            x += taken;
        }
        top -= height;
    }
    return laid;
}
