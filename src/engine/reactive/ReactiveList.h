#pragma once
#include <algorithm>
#include <vector>

#include "engine/reactive/Signal.h"

// A list that reports what comes and goes, with the place. Clearing reports a reset, not removals.
template <class T>
class ReactiveList {
public:
    const std::vector<T>& Items() const { return _items; }
    auto begin() const { return _items.begin(); }
    auto end() const { return _items.end(); }
    std::size_t Count() const { return _items.size(); }
    bool Empty() const { return _items.empty(); }
    const T& operator[](std::size_t index) const { return _items[index]; }
    bool Contains(const T& item) const { return std::find(_items.begin(), _items.end(), item) != _items.end(); }

    void Add(T item) { Insert(_items.size(), std::move(item)); }
    void Insert(std::size_t index, T item) {
        _items.insert(_items.begin() + static_cast<std::ptrdiff_t>(index), item);
        Added.Raise(item, static_cast<int>(index));
        CountChanged.Raise(static_cast<int>(_items.size()));
    }
    bool Remove(const T& item) {
        const auto it = std::find(_items.begin(), _items.end(), item);
        if (it == _items.end()) return false;
        RemoveAt(static_cast<std::size_t>(it - _items.begin()));
        return true;
    }
    void RemoveAt(std::size_t index) {
        const T item = _items[index];
        _items.erase(_items.begin() + static_cast<std::ptrdiff_t>(index));
        Removed.Raise(item, static_cast<int>(index));
        CountChanged.Raise(static_cast<int>(_items.size()));
    }
    void Clear() {
        const bool had = !_items.empty();
        _items.clear();
        Reset.Raise();
        if (had) CountChanged.Raise(0);
    }

    Signal<T, int> Added, Removed; // item, index
    Signal<int> CountChanged;
    Signal<> Reset;

private:
    std::vector<T> _items;
};
