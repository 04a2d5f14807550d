#pragma once
#include <spdlog/spdlog.h>

#include <algorithm>
#include <iterator>
#include <list>

#include "engine/frame/RandomPicks.h"

// Chance and pairs in lists, std::list among them. What else one does with lists, std::ranges has.

template <class List>
typename List::value_type RandomElement(Random& random, std::string_view rule, const List& source) {
    if (!source.empty()) return *std::next(source.begin(), random.Index(rule, static_cast<int>(source.size())));
    spdlog::warn("Trying to get random from empty collection!");
    return {};
}

// Of a linked list goes the first element that equals the one that came.
template <class T>
T GetRandomAndRemove(Random& random, std::string_view rule, std::list<T>& source) {
    T picked = RandomElement(random, rule, source);
    if (const auto first = std::ranges::find(source, picked); first != source.end()) source.erase(first);
    return picked;
}
template <class List>
typename List::value_type GetRandomAndRemove(Random& random, std::string_view rule, List& source) {
    return source.empty() ? RandomElement(random, rule, source) : RandomAndRemove(random, rule, source);
}

// The same in any order. Hand it on with std::move to shuffle the list itself.
template <class List>
List Shuffle(Random& random, std::string_view rule, List list) {
    const int count = static_cast<int>(list.size());
    for (int i = 0; i + 1 < count; ++i) std::swap(list.begin()[i], list.begin()[random.Whole(rule, i, count)]);
    return list;
}

// Each two of them once: the first with all others, the second with those after it, and so on.
template <class List, class Action>
void ForEachPair(const List& source, Action action) {
    for (auto one = source.begin(); one != source.end(); ++one)
        for (auto other = std::next(one); other != source.end(); ++other) action(*one, *other);
}
