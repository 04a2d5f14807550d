#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "engine/widgets/Graphic.h"
#include "engine/widgets/drawing/Tone.h"

class Clock;
class MPool;
class MUI;
class Rect;
class Tweens;
class WonAmount;

// Coins that fly from what guests paid to the counter of money, over the main screen. They are only seen: the money is
// the player's already.
class EarnedCoins final : public Graphic {
public:
    Ref<Rect> _counter;          // its coin, which answers
    Gradient _tail;              // its colours, beside the coin and at its end
    Color _rim{1};               // of coins over the park
    TemplateOf<WonAmount> _gain; // beside the counter, where that leaves room

    bool CanFly() const; // no window lies over the park
    // False when it stays: without that, or when two are on their way. Size in units, game time.
    bool Send(Vec2 fromOnScreen, float size, double began);
    // Out of a till, in a crown; one after the other they stream to the counter, which says what they bring.
    void Leap(Vec2 fromOnScreen, int coins, double amount, double began);
    void LateUpdate() override;
    void Disable() override { _flying.clear(); }
    void Draw(Sheet& sheet) const override;
    void DrawCoin(Sheet& sheet, Vec2 middle, float size, float opacity = 1) const;

private:
    static constexpr float Rises = 0.34f, Flies = 0.42f, Glints = 0.16f; // seconds

    struct Coin {
        Vec2 from;
        float size;
        double began;
        Vec2 leap{0};    // out of a till, before: to the highest place
        float hangs = 0; // seconds from then until it sets off
        bool hasLanded = false;
    };
    float SecondsOf(const Coin& coin) const;
    bool HasRoomBeside(const Rect& counter) const;
    static Vec2 PlaceInLeap(const Coin& coin, float seconds);
    Vec2 PlaceOf(const Coin& coin, float seconds) const;

    friend Container;
    struct Needs {
        const Clock& clock;
        const MUI& mUI;
        MPool& mPool;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    std::vector<Coin> _flying;
};
BOOST_DESCRIBE_STRUCT(EarnedCoins, (Graphic), (_counter, _tail, _rim, _gain))
