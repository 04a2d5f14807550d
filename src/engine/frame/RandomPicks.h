#pragma once
#include <functional>
#include <glm/vec2.hpp>
#include <stdexcept>

#include "engine/frame/Random.h"

// Chance out of ranges and lists. As all draws they name the rule that asks.

inline float RandomInside(Random& random, std::string_view rule, glm::vec2 range) {
    return random.Range(rule, range.x, range.y);
}

// Nothing out of an empty list: no pointer, or an empty text.
template <class List>
typename List::value_type PickAny(Random& random, std::string_view rule, const List& list) {
    return list.empty() ? typename List::value_type() : random.Pick(rule, list);
}

template <class List>
typename List::value_type RandomAndRemove(Random& random, std::string_view rule, List& list) {
    const auto picked = list.begin() + random.Index(rule, static_cast<int>(list.size()));
    typename List::value_type item = std::move(*picked);
    list.erase(picked);
    return item;
}

// The larger its weight, the more often an item comes; never with 0. Weights are whole numbers.
template <class List, class Weight>
auto& GetRandomWeight(Random& random, std::string_view rule, List& items, const Weight& weightOf) {
    int total = 0;
    for (const auto& item : items) total += std::invoke(weightOf, item);
    int place = random.Index(rule, total);
    for (auto& item : items)
        if ((place -= std::invoke(weightOf, item)) < 0) return item;
    throw std::invalid_argument("nothing to choose from weighs anything");
}
