#include <algorithm>
#include <array>
#include <optional>
#include <string_view>
#include <vector>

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
static constexpr float Gap = 2.5f, Space = 1.7f; // between two upright strokes, between two words; in steps of the grid
static constexpr Vec3 Facing(0, 0.7f, -1);       // the player, and a little upwards, to be bright

using Strokes = std::vector<std::vector<Vec2>>;

static Strokes StrokesOf(char wanted) {
    const auto* letter = std::ranges::find(Letters, wanted, &Letter::letter);
    if (letter == Letters.end()) return {};
    Strokes strokes(1);
    for (std::size_t i = 0; i < letter->strokes.size(); i += 2) {
        if (letter->strokes[i] == ' ') {
            ++i;
            strokes.emplace_back();
        }
        strokes.back().emplace_back(letter->strokes[i] - '0', letter->strokes[i + 1] - '0');
    }
    return strokes;
}

// How far a letter reaches to both sides, at each height of the grid.
struct Sides {
    static constexpr std::size_t Rows = 7;
    std::array<float, Rows> left, right;
    float leftmost = 4, rightmost = 0;

    explicit Sides(const Strokes& strokes) {
        left.fill(4);
        right.fill(0);
        for (const auto& line : strokes)
            for (std::size_t i = 1; i < line.size(); ++i) Include(line[i - 1], line[i]);
        for (std::size_t row = 0; row < Rows; ++row) {
            leftmost = std::min(leftmost, left[row]);
            rightmost = std::max(rightmost, right[row]);
        }
    }
    void Include(Vec2 from, Vec2 to) {
        if (from.y > to.y) std::swap(from, to);
        for (float y = from.y; y <= to.y; ++y) {
            const auto row = static_cast<std::size_t>(y);
            const float x = from.y < to.y ? glm::mix(from.x, to.x, (y - from.y) / (to.y - from.y)) : from.x;
            left[row] = std::min({left[row], x, from.y < to.y ? x : to.x});
            right[row] = std::max({right[row], x, from.y < to.y ? x : to.x});
        }
    }
};

// Letters that lean away from each other stand nearer.
static float GapBetween(const Sides& before, const Sides& after) {
    static constexpr float Most = 2;
    float air = 0;
    for (std::size_t row = 0; row < Sides::Rows; ++row)
        air += std::min(before.rightmost - before.right[row] + after.left[row] - after.leftmost, Most);
    return Gap - air / Sides::Rows / 2;
}

static bool IsGentle(Vec2 before, Vec2 at, Vec2 after) {
    return glm::dot(glm::normalize(at - before), glm::normalize(after - at)) > 0.6f;
}

// Gentle bends become curves, sharp corners stay.
static std::vector<Vec2> Rounded(const std::vector<Vec2>& points) {
    static constexpr int Steps = 4;
    const bool isClosed = points.front() == points.back();
    const std::size_t count = points.size() - (isClosed ? 1 : 0);
    std::vector<Vec2> line;
    for (std::size_t i = 0; i < count; ++i) {
        const bool isEnd = !isClosed && (i == 0 || i + 1 == count);
        const Vec2 at = points[i], before = points[(i + count - 1) % count], after = points[(i + 1) % count];
        if (isEnd || !IsGentle(before, at, after)) {
            line.push_back(at);
            continue;
        }
        const Vec2 from = (before + at) / 2.f, to = (at + after) / 2.f;
        for (int step = 0; step <= Steps; ++step) {
            const float part = static_cast<float>(step) / Steps;
            line.push_back(glm::mix(glm::mix(from, at, part), glm::mix(at, to, part), part));
        }
    }
    if (isClosed) line.push_back(line.front());
    const auto areOne = [](Vec2 a, Vec2 b) {
        return glm::distance(a, b) < 1e-3f;
    }; // a curve begins where the last ends
    line.erase(std::unique(line.begin(), line.end(), areOne), line.end());
    if (isClosed) line.back() = line.front();
    return line;
}

// A stroke as thick as a brush, round where it begins, ends and turns sharply.
template <class Face>
static void Brush(const std::vector<Vec2>& line, float half, const Face& face) {
    const std::vector<Vec2> round = CirclePoints(half, 12);
    const auto aside = [&](Vec2 from, Vec2 to) {
        const Vec2 along = glm::normalize(to - from) * half;
        return Vec2(-along.y, along.x);
    };
    const std::size_t last = line.size() - 1;
    const bool isClosed = line.front() == line.back();
    const auto bend = [&](std::size_t i) { // aside from the line, where it goes on smoothly
        const Vec2 before = i > 0 ? line[i - 1] : line[last - 1], after = i < last ? line[i + 1] : line[1];
        const bool goesOn = (isClosed || (i > 0 && i < last)) && IsGentle(before, line[i], after);
        return goesOn ? std::optional(aside(before, after)) : std::nullopt;
    };
    for (std::size_t i = 0; i <= last; ++i) {
        const Vec2 at = line[i];
        const auto here = bend(i);
        if (!here)
            for (std::size_t k = 1; k + 2 < round.size(); k += 2)
                face(at + round[0], at + round[k], at + round[k + 1], at + round[k + 2]);
        if (i == last) break;
        const Vec2 next = line[i + 1], straight = aside(at, next);
        const Vec2 a = here.value_or(straight), b = bend(i + 1).value_or(straight);
        face(at - a, next - b, next + b, at + a);
    }
}

void Recipe::Word::AddTo(MeshMaker& maker) const {
    struct Placed {
        Strokes strokes;
        float left; // in steps
    };
    std::vector<Placed> letters;
    std::optional<Sides> last;
    float width = 0; // in steps
    for (const char letter : term.empty() ? text : maker.Say(term)) {
        Strokes strokes = StrokesOf(letter);
        if (strokes.empty()) {
            width += Space;
            continue;
        }
        const Sides sides(strokes);
        if (last) width += GapBetween(*last, sides);
        letters.push_back({std::move(strokes), width - sides.leftmost});
        width += sides.rightmost - sides.leftmost;
        last = sides;
    }
    const float step = std::min(height / 6, mostWidth > 0 ? mostWidth / width : height);
    const auto swatch = maker.FirstColor(color);
    for (const Placed& letter : letters) {
        const auto corner = [&](Vec2 point) { return Vec3(point.x + letter.left - width / 2, point.y - 3, 0) * step; };
        const auto face = [&](Vec2 a, Vec2 b, Vec2 c, Vec2 d) {
            maker.Face(corner(a), corner(b), corner(c), corner(d), Facing, swatch);
        };
        for (const std::vector<Vec2>& line : letter.strokes) Brush(Rounded(line), weight * 0.6f, face);
    }
}
