#pragma once
#include <map>

#include "engine/reactive/Signal.h"

// A map that reports what comes and goes. Another value in the place of one is a removal, then an addition.
template <class Key, class T>
class ReactiveMap {
public:
    const std::map<Key, T>& Items() const { return _items; }
    auto begin() const { return _items.begin(); }
    auto end() const { return _items.end(); }
    std::size_t Count() const { return _items.size(); }
    bool Contains(const Key& key) const { return _items.contains(key); }
    const T* Find(const Key& key) const {
        const auto it = _items.find(key);
        return it == _items.end() ? nullptr : &it->second;
    }

    void Set(const Key& key, T value) {
        Remove(key);
        const T added = _items.emplace(key, std::move(value)).first->second;
        Added.Raise(key, added);
    }
    bool Remove(const Key& key) {
        const auto node = _items.extract(key);
        if (node.empty()) return false;
        Removed.Raise(node.key(), node.mapped());
        return true;
    }

    Signal<Key, T> Added, Removed;

private:
    std::map<Key, T> _items;
};
