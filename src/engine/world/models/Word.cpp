#include <algorithm>
#include <array>
#include <string_view>

#include "engine/scene/Vectors.h"
#include "engine/world/models/MeshMaker.h"
#include "engine/world/models/Recipe.h"

// Strokes on a grid of 4 x 6: "0026" runs from (0, 0) to (2, 6).
struct Letter {
    char letter;
    std::string_view strokes;
};
static constexpr std::array Letters{
    Letter{'A', "002640 1232"},
    Letter{'B', "00063645443303 3342413000"},
    Letter{'C', "4536160501103041"},
    Letter{'D', "00062645412000"},
    Letter{'E', "40000646 0333"},
    Letter{'F', "000646 0333"},
    Letter{'G', "45361605011030414323"},
    Letter{'H', "0006 4046 0343"},
    Letter{'I', "2026"},
    Letter{'J', "4641301001"},
    Letter{'K', "0006 460340"},
    Letter{'L', "060040"},
    Letter{'M', "0006234640"},
    Letter{'N', "00064046"},
    Letter{'O', "103041453616050110"},
    Letter{'P', "00063645443303"},
    Letter{'Q', "103041453616050110 2240"},
    Letter{'R', "00063645443303 2340"},
    Letter{'S', "453616050413334241301001"},
    Letter{'T', "0646 2026"},
    Letter{'U', "060110304146"},
    Letter{'V', "062046"},
    Letter{'W', "0610233046"},
    Letter{'X', "0046 0640"},
    Letter{'Y', "062346 2320"},
    Letter{'Z', "06460040"},
    Letter{'0', "103041453616050110"},
    Letter{'1', "152620"},
    Letter{'2', "05163645440040"},
    Letter{'3', "05163645443313 334241301001"},
    Letter{'4', "30360242"},
    Letter{'5', "460604344341301001"},
    Letter{'6', "453616050110304142331302"},
    Letter{'7', "064620"},
    Letter{'8', "133344453616050413020110304142 4233"},
    Letter{'9', "0110304145361605041343"},
    Letter{'-', "1333"},
};
static constexpr float Gap = 1.6f;         // between letters, in steps of the grid
static constexpr Vec3 Facing(0, 0.7f, -1); // the player, and a little upwards, to be bright

static std::string_view StrokesOf(char wanted) {
    const auto* letter = std::ranges::find(Letters, wanted, &Letter::letter);
    return letter == Letters.end() ? "" : letter->strokes;
}

struct Extent {
    float left = 0, right = 4; // in steps of the grid; so wide is a space
};
static Extent ExtentOf(std::string_view strokes) {
    if (strokes.empty()) return {};
    Extent extent{4, 0};
    for (std::size_t i = 0; i < strokes.size(); i += 2) {
        if (strokes[i] == ' ') ++i;
        const auto x = static_cast<float>(strokes[i] - '0');
        extent = {std::min(extent.left, x), std::max(extent.right, x)};
    }
    return extent;
}

void Recipe::Word::AddTo(MeshMaker& maker) const {
    const std::string shown = term.empty() ? text : maker.Say(term);
    float width = -Gap; // in steps
    for (const char letter : shown) {
        const Extent extent = ExtentOf(StrokesOf(letter));
        width += extent.right - extent.left + Gap;
    }
    const float step = std::min(height / 6, mostWidth > 0 ? mostWidth / width : height);
    const auto swatch = maker.FirstColor(color);
    float left = -width * step / 2;
    for (const char wanted : shown) {
        const std::string_view strokes = StrokesOf(wanted);
        const Extent extent = ExtentOf(strokes);
        left -= extent.left * step;
        const auto gridPoint = [&](std::size_t i) {
            return Vec2(static_cast<float>(strokes[i] - '0'), static_cast<float>(strokes[i + 1] - '0')) * step;
        };
        const float half = step * weight * 0.6f; // of a stroke's width
        const auto face = [&](Vec2 a, Vec2 b, Vec2 c, Vec2 d) {
            const auto corner = [&](Vec2 point) { return Vec3(left + point.x, point.y - 3 * step, 0); };
            maker.Face(corner(a), corner(b), corner(c), corner(d), Facing, swatch);
        };
        for (std::size_t i = 0; i + 1 < strokes.size(); i += 2) {
            if (strokes[i] == ' ') ++i; // the next stroke
            const Vec2 from = gridPoint(i);
            std::array<Vec2, 8> round; // strokes begin, bend and end softly
            for (std::size_t k = 0; k < round.size(); ++k) {
                const float angle = glm::radians(22.5f + 45 * static_cast<float>(k));
                round[k] = from + GetDirection(angle) * half * 1.05f;
            }
            for (const auto& [a, b, c, d] : {std::array<std::size_t, 4>{0, 1, 2, 3}, {0, 3, 4, 7}, {4, 5, 6, 7}})
                face(round[a], round[b], round[c], round[d]);
            if (i + 3 >= strokes.size() || strokes[i + 2] == ' ') continue;
            const Vec2 to = gridPoint(i + 2), along = glm::normalize(to - from) * half, across(-along.y, along.x);
            face(from - across, to - across, to + across, from + across);
        }
        left += (extent.right + Gap) * step;
    }
}
