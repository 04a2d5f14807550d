#pragma once
#include <boost/describe.hpp>

#include "engine/content/Read.h"

// From top to bottom. Content gives one colour or two.
struct Gradient {
    Color top{1}, bottom{1};
    Gradient() = default;
    Gradient(Color both) : top(both), bottom(both) {}
    Gradient(Color upper, Color lower) : top(upper), bottom(lower) {}
    bool operator==(const Gradient&) const = default;
};
inline void Read(const json::value& value, Gradient& out, Reading& reading, const Place& at) {
    if (value.is_array()) {
        std::array<Color, 2> both;
        Read(value, both, reading, at);
        out = {both[0], both[1]};
    } else {
        Read(value, out.top, reading, at);
        out.bottom = out.top;
    }
}

// A colour that things to press are made in, each with a meaning of its own.
enum class Tone {
    Green,  // yes: buy, claim, go on
    Blue,   // places, heads of windows, progress
    Violet, // watch an ad, and what it gave
    Grey,   // not now
    White,  // second choice, tools
    Dark,   // tips and passing notices
};
BOOST_DESCRIBE_ENUM(Tone, Green, Blue, Violet, Grey, White, Dark)

struct ToneColors {
    Gradient face;
    Color lip{0};             // what shows below the face
    Color letters{1};         // on it
    std::optional<Color> rim; // of those letters; none: they have none
};
BOOST_DESCRIBE_STRUCT(ToneColors, (), (face, lip, letters, rim))
