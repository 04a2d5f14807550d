/*
 * An insertion sort: each element is rotated to just behind the last earlier one whose key isn't
 * greater.
 */
#pragma once
#include <algorithm>
#include <functional>
#include <vector>

// Equal ones keep their order.
template <class T, class Key>
void SortStably(std::vector<T>& list, Key key) {
    for (auto next = list.begin(); next != list.end(); ++next) {
        const auto place = std::ranges::upper_bound(list.begin(), next, std::invoke(key, *next), {}, key);
        std::rotate(place, next, next + 1);
    }
}
