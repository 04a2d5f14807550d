#pragma once
#include <map>

#include "engine/reactive/Signal.h"

// A map that reports what comes, goes and is replaced. Clearing reports a reset, not removals.
template <class Key, class Value>
class ReactiveMap {
public:
    const std::map<Key, Value>& Items() const { return _items; }
    auto begin() const { return _items.begin(); }
    auto end() const { return _items.end(); }
    std::size_t Count() const { return _items.size(); }
    bool Contains(const Key& key) const { return _items.contains(key); }
    const Value* Find(const Key& key) const {
        const auto it = _items.find(key);
        return it == _items.end() ? nullptr : &it->second;
    }

    void Set(const Key& key, Value value) {
        const auto [it, isNew] = _items.insert_or_assign(key, std::move(value));
        const Value reported = it->second; // a handler may change the map
        (isNew ? Added : Replaced).Raise(key, reported);
        if (isNew) CountChanged.Raise(static_cast<int>(_items.size()));
    }
    bool Remove(const Key& key) {
        const auto it = _items.find(key);
        if (it == _items.end()) return false;
        const Value value = std::move(it->second);
        const Key removed = it->first; // the caller's may have been the map's own
        _items.erase(it);
        Removed.Raise(removed, value);
        CountChanged.Raise(static_cast<int>(_items.size()));
        return true;
    }
    void Clear() {
        const bool had = !_items.empty();
        _items.clear();
        Reset.Raise();
        if (had) CountChanged.Raise(0);
    }

    Signal<Key, Value> Added, Removed, Replaced;
    Signal<int> CountChanged;
    Signal<> Reset;

private:
    std::map<Key, Value> _items;
};
