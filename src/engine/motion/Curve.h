#pragma once
#include <vector>

#include "engine/content/Json.h"

struct Place;
struct Reading;

// A line drawn by hand through a few keys. Content gives a key as [time, value], as [time, value, slope], or with a
// slope before and one after it; without one it bends smoothly from its neighbours. Before the first key and after the
// last the value stands still.
class Curve {
public:
    struct Key {
        float time, value;
        float slopeBefore, slopeAfter;
    };

    Curve() = default; // 0 everywhere
    explicit Curve(std::vector<Key> keys) : _keys(std::move(keys)) {}

    float At(float time) const;
    float End() const { return _keys.empty() ? 0 : _keys.back().time; }
    bool IsEmpty() const { return _keys.empty(); }

private:
    std::vector<Key> _keys; // in order of time
};

void Read(const json::value& value, Curve& out, Reading& reading, const Place& at);
