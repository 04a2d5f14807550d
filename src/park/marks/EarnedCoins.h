#pragma once
#include <array>
#include <vector>

#include "engine/widgets/Graphic.h"
#include "engine/widgets/drawing/Tone.h"

class Clock;
class MUI;
class Rect;
class Tweens;

// Coins that fly from what guests paid to the counter of money. They are only seen: the money is the player's already.
class EarnedCoins final : public Graphic {
public:
    static constexpr float HopLasts = 0.4f; // seconds until it touches down

    Ref<Rect> _counter; // its coin, which answers
    Gradient _tail;     // its colours, beside the coin and at its end
    Color _rim{1};      // of coins over the park

    bool CanFly() const; // no window lies over the park, and the coins of at most one other payment are on their way
    // They burst out of who was paid, touch the ground and are off to the counter, each in its own time. False when
    // they can't fly. Places are pixels; began: game time.
    bool Leap(Vec2 from, Vec2 ground, int coins, double began);
    // The one coin of a usual payment pops out of the guest in a high arc, spins, touches down and is off to the
    // counter. While others are on that way it ends in a glint instead. Places and began as above.
    void Hop(Vec2 from, Vec2 ground, bool isSmall, double began);
    void LateUpdate() override;
    void Draw(Sheet& sheet) const override;
    void DrawCoin(Sheet& sheet, Vec2 middle, Vec2 size, float opacity = 1) const;

private:
    static constexpr float Glints = 0.14f; // seconds
    struct Way;
    static const std::array<Way, 6> Ways;

    struct Coin {
        const Way* way;
        Vec2 from, ground;  // units
        double began;       // game time
        float falls, lands; // seconds until it touches the ground, and until it is in the counter
        bool hops = false;  // alone
        bool stays = false; // it never leaves the ground
        bool hasLanded = false;
    };
    bool CanReachCounter() const;
    float SecondsOf(const Coin& coin) const;
    Vec2 PlaceOf(const Coin& coin, float seconds) const;
    static void DrawGlint(Sheet& sheet, Vec2 middle, float size, float seconds);
    void DrawFlying(Sheet& sheet, const Coin& coin, float seconds) const;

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
