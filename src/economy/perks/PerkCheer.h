#pragma once
#include <optional>
#include <string>
#include <vector>

#include "core/pool/PooledBehaviour.h"
#include "engine/scene/Math.h"

class Graphic;
class Image;
class Rect;
class SparkleBurst;
class Tweens;

// A perk's level has risen: its picture jumps out of the list, takes in the gems that were paid, turns, and stamps back
// into its place.
class PerkCheer : public PooledBehaviour {
public:
    static constexpr double Stamps = 0.8; // seconds until it is back

    Image* _picture = nullptr;
    Graphic* _ring = nullptr; // runs out from it as it stamps
    SparkleBurst* _sparks = nullptr;
    std::vector<Rect*> _gems;

    void Play(const std::string& picture, std::optional<Vec2> gemsFrom); // a place on the screen; none: it was free

private:
    void Jump();
    void FlyGems(Vec2 from);
    void Land();

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(PerkCheer, (PooledBehaviour), (_picture, _ring, _sparks, _gems))
