#pragma once
#include <array>
#include <boost/describe.hpp>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "engine/motion/Skeleton.h"

// Keyframes that move a few parts, as content gives them. Each part rests for a moment at its keys and moves smoothly
// between.
struct ClipKeys {
    using Keys = std::vector<std::array<float, 4>>; // second, x, y, z
    struct Part {
        Keys turn; // degrees
        Keys move; // units
        Keys scale;
    };
    float length = 1;                                  // seconds
    bool loops = false;                                // the last keys should equal the first
    std::map<std::string, std::vector<float>> moments; // seconds at which whoever plays it hears of them
    std::map<std::string, Part> parts;
};
BOOST_DESCRIBE_STRUCT(ClipKeys::Part, (), (turn, move, scale))
BOOST_DESCRIBE_STRUCT(ClipKeys, (), (length, loops, moments, parts))

// An animation, laid out so that a pose of it costs next to nothing.
class Clip {
public:
    struct Moment {
        float at;
        std::string name;
    };
    // `partNames` says at which place of a pose each part stands.
    Clip(const ClipKeys& keys, const std::vector<std::string>& partNames);

    const float length;
    const bool loops;
    std::vector<Moment> moments; // in order of time

    void Show(float time, std::span<PartPose> pose) const; // leaves parts alone that it doesn't move

private:
    std::vector<std::size_t> _places;
    std::vector<PartPose> _frames; // all its parts, frame by frame
    std::size_t _frameCount = 1;
};
