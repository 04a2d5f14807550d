#pragma once
#include <string>
#include <vector>

#include "engine/widgets/text/RichText.h"

enum class TextAlign { Left, Centre, Right };
BOOST_DESCRIBE_ENUM(TextAlign, Left, Centre, Right)
enum class TextPlace { Top, Middle, Bottom };
BOOST_DESCRIBE_ENUM(TextPlace, Top, Middle, Bottom)

struct TextFrame {
    Vec2 room{0}; // units; 0 across: as much as it takes
    float size = 42;
    float lineHeight = 1.2f; // times the size
    TextAlign align = TextAlign::Centre;
    TextPlace place = TextPlace::Middle;
    bool wraps = false; // at full size; else it shrinks to its room, to three quarters at most, before it wraps
    bool operator==(const TextFrame&) const = default;
};

// Where each letter of a text stands. Places count from the middle of its room.
struct TextLayout {
    struct Letter {
        std::uint32_t glyph;
        Vec2 place; // of its origin on the line
        float size;
        std::optional<Color> color;
    };
    struct Picture {
        IconName icon;
        Vec2 middle;
        float size;
    };
    struct Strike {
        Vec2 from;
        float width, size;
        std::optional<Color> color;
    };
    std::vector<Letter> letters; // also spaces
    std::vector<Picture> pictures;
    std::vector<Strike> strikes;
    Vec2 size{0}; // that it takes
    int lines = 0;
};

TextLayout LayOut(const std::vector<TextSpan>& text, const TextFrame& frame, WidgetArt& art);
