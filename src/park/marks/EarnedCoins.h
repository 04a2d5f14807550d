#pragma once
#include <vector>

#include "engine/widgets/Graphic.h"
#include "engine/widgets/drawing/Tone.h"

class Clock;
class MUI;
class Rect;

// Coins that pop out of where guests pay, spin beside their sum for a moment and whip to the counter of money, which
// answers each of them. They are only seen: the money is the player's already.
class EarnedCoins final : public Graphic {
public:
    Ref<Rect> _counter; // its coin, which answers
    Gradient _tail;     // its colours, beside the coin and at its end
    Color _flash{1};    // where they come from

    // All places are on the screen. A great payment throws many, up to eight, like a fountain behind its sum; false
    // while others do so.
    bool CanFly() const;
    bool Leap(Vec2 from, Vec2 sum, int coins, double began);
    void Pop(Vec2 from, Vec2 besideSum, float size, double began); // size: units

    void LateUpdate() override;
    void Draw(Sheet& sheet) const override;
    void DrawCoin(Sheet& sheet, Vec2 middle, float size, float turned = 0, float opacity = 1) const; // radians

private:
    struct Coin {
        Vec2 from, peak;            // units
        double began;               // game time
        float size;                 // units
        float rises, leaves, lands; // seconds until it is at its peak, flies off, and is in the counter
        int turns;                  // about its upright axis
        int ofMany = -1;            // its number among those of a great payment
        bool isLast = false;        // of those
        bool stays = false;         // it can't reach the counter
        bool IsFirst() const { return ofMany <= 0; }
    };
    bool CanReachCounter() const;
    float SecondsOf(const Coin& coin) const;
    void Answer(const Coin& coin);
    void SwingCounter();
    static Vec2 Thrown(const Coin& coin, float seconds);
    Vec2 PlaceOf(const Coin& coin, float seconds) const;
    void DrawFlash(Sheet& sheet, const Coin& coin, float seconds) const;
    void DrawFlying(Sheet& sheet, const Coin& coin, float seconds) const;
    void DrawAnswer(Sheet& sheet) const;

    friend Container;
    struct Needs {
        const Clock& clock;
        const MUI& mUI;
    };
    Given<Needs> _needs;
    std::vector<Coin> _flying;
    double _answeredAt = -1;         // game time, when the counter last did
    float _swollen = 0, _swells = 0; // the counter's coin: a part of its size, and how much of it in a second
};
BOOST_DESCRIBE_STRUCT(EarnedCoins, (Graphic), (_counter, _tail, _flash))
