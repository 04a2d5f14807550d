#pragma once
#include <deque>
#include <vector>

#include "engine/widgets/Graphic.h"
#include "engine/widgets/drawing/Icon.h"

class Random;

// The light round things that fly over the screen: tails and twinkles behind them, a flash and a spray where they begin
// and land. From the pool, and back there once all of it has faded.
class Glitter final : public Graphic {
public:
    std::vector<IconName> _sparks; // twinkles and what sprays, mixed
    Gradient _tail;                // its colours, beside what flies and at its end
    Color _flash{1};               // fades away towards its edge
    float _width = 0.7f;           // of the tail where it begins: a part of what flies
    float _length = 0.3f;          // seconds that it reaches back,
    float _longest = 280;          // but no more units than that
    float _size = 54;              // units, of the sparks
    float _twinklesEvery = 0.07f;  // seconds

    void Follow(const Rect& flying, const Rect* to = nullptr) { _tails.push_back({flying, to}); }
    void Burst(Vec2 onScreen, int sparks, float reach);                      // reach: units
    void Spray(Vec2 onScreen, int sparks, float reach, Vec2 arc = {0, 360}); // only the sparks, between two directions
    void FadeAway() { _isOver = true; }                                      // nothing more comes

    void LateUpdate() override;
    void Disable() override;
    void Draw(Sheet& sheet) const override;

    // Along a way whose first place is the last one: in one smooth bow, and thinner towards its end.
    static void DrawTail(Sheet& sheet, const std::deque<Vec2>& way, float width, const Gradient& colors);

private:
    struct Tail {
        Ref<const Rect> behind, to; // near the latter, if there is one, it leaves no twinkles: numbers stand there
        std::deque<Vec2> way = {};  // a place for each step, the last one in front
        float width = 0;            // units, where it begins
    };
    struct Spark {
        Vec2 from, way;
        float size, seconds;
        std::size_t icon;
        float age = 0;
    };
    struct Flash {
        Vec2 at;
        float reach, age = 0;
    };
    void Add(Vec2 from, Vec2 way, Vec2 sizes, Vec2 seconds);
    void Twinkle(const Tail& tail);
    bool IsLanding(const Tail& tail) const;
    float WidthBehind(const Rect& flying) const;

    friend Container;
    struct Needs {
        Random& random;
    };
    Given<Needs> _needs;
    std::vector<Tail> _tails;
    std::vector<Spark> _flying;
    std::vector<Flash> _flashes;
    float _sinceTwinkle = 0;
    bool _isOver = false;
};
BOOST_DESCRIBE_STRUCT(Glitter, (Graphic), (_sparks, _tail, _flash, _width, _length, _longest, _size, _twinklesEvery))
