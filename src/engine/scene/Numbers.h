#pragma once
#include <algorithm>
#include <iterator>
#include <vector>

// Where the value stands between two numbers, carried over between two others. Beyond them it stops there.
inline float Remap(float value, float minA, float maxA, float minB, float maxB) {
    const float part = minA == maxA ? 0 : std::clamp((value - minA) / (maxA - minA), 0.f, 1.f);
    return minB + (maxB - minB) * part;
}
// On the way, a curve bends it.
template <class Curve>
float Remap(float value, float minA, float maxA, float minB, float maxB, const Curve& curve) {
    return Remap(curve.At(Remap(value, minA, maxA, 0, 1)), 0, 1, minB, maxB);
}
inline float RemapUnclamped(float value, float minA, float maxA, float minB, float maxB) {
    return minB + (maxB - minB) * ((value - minA) / (maxA - minA));
}

// What is left of a number that may be negative: from 0 to b - 1.
inline int GetRemainder(int a, int b) { return (a % b + b) % b; }

// The next place of a list that goes round, and the one before.
template <class List>
std::size_t MoveIndexForward(const List& collection, std::size_t index) {
    return (index + 1) % std::size(collection);
}
template <class List>
std::size_t MoveIndexBack(const List& collection, std::size_t index) {
    return (index > 0 ? index : std::size(collection)) - 1;
}
// From the one up to before the other; the whole round where they are the same. Both stand in `order`.
template <class List, class T>
void AddCyclic(const T& start, const T& end, const List& order, bool moveForward, std::vector<T>& collectionToAdd) {
    auto index = static_cast<std::size_t>(std::ranges::find(order, start) - std::begin(order));
    do {
        collectionToAdd.push_back(order[index]);
        index = moveForward ? MoveIndexForward(order, index) : MoveIndexBack(order, index);
    } while (order[index] != end);
}
