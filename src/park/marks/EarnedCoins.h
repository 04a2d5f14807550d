#pragma once
#include <vector>

#include "engine/widgets/Graphic.h"
#include "engine/widgets/drawing/Tone.h"

class Clock;
class MUI;
class Rect;
class Tweens;

// Coins that fly from what guests paid to the counter of money, over the main screen. They are only seen: the money is
// the player's already.
class EarnedCoins final : public Graphic {
public:
    Ref<Rect> _counter; // its coin, which answers
    Gradient _tail;     // its colours, beside the coin and at its end
    Color _rim{1};      // of coins over the park

    // False when it stays: none sets off while a window lies over the park, nor a third one. Size in units, game time.
    bool Send(Vec2 fromOnScreen, float size, double began);
    void LateUpdate() override;
    void Disable() override { _flying.clear(); }
    void Draw(Sheet& sheet) const override;
    void DrawCoin(Sheet& sheet, Vec2 middle, float size, float opacity = 1) const;

private:
    static constexpr float Flies = 0.42f, Glints = 0.16f; // seconds

    struct Coin {
        Vec2 from;
        float size;
        double began;
        bool hasLanded = false;
    };
    float SecondsOf(const Coin& coin) const;
    Vec2 PlaceOf(const Coin& coin, float seconds) const;

    friend Container;
    struct Needs {
        const Clock& clock;
        const MUI& mUI;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    std::vector<Coin> _flying;
};
BOOST_DESCRIBE_STRUCT(EarnedCoins, (Graphic), (_counter, _tail, _rim))
