#pragma once
#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

#include "engine/reactive/Failure.h"
#include "engine/reactive/Subscription.h"

// A signal, an event that others subscribe to (observers, callbacks): reports every raise, at once and in order of
// subscription, and repeats nothing to newcomers. Who subscribes during a raise is not called in it; who leaves during
// it is not called any more.
template <class... T>
class Signal {
public:
    using Handler = std::function<void(const T&...)>;

    Signal() = default;
    Signal(const Signal&) = delete;
    Signal& operator=(const Signal&) = delete;

    using Holds = std::function<bool(const T&...)>;

    Subscription Subscribe(Handler handler) const { return Add({std::move(handler)}); }
    // To the next raise, or to the next one that it waits for.
    Subscription SubscribeOnce(Handler handler, Holds isAwaited = {}) const {
        return Add({std::move(handler), std::move(isAwaited), true});
    }

    bool IsHeard() const {
        return _list && std::ranges::any_of(_list->slots, [](const auto& slot) { return !slot->ended; });
    }
    void Raise(const T&... value) const { Report(false, value...); }
    void RaiseLatest(const T&... value) const { Report(true, value...); } // ends where a handler raises it again

private:
    void Report(bool isLatestOnly, const T&... value) const {
        if (!_list || _list->slots.empty()) return;
        List& list = *_list;
        const Raising raising(list); // a handler may destroy this signal
        const unsigned raise = ++list.raises;
        const std::size_t count = list.slots.size();
        for (std::size_t i = 0; i < count && (!isLatestOnly || raise == list.raises); ++i) {
            Slot& slot = *list.slots[i]; // stays until nobody raises any more, though the list may move
            if (!slot.ended) Tell(slot, value...);
            list.hasEnded |= slot.ended;
        }
    }

    struct Slot {
        Handler handler;
        Holds isAwaited = {}; // empty: each raise is
        bool isOnce = false;
        bool ended = false;
    };
    static void Tell(Slot& slot, const T&... value) {
        try {
            if (slot.isAwaited && !slot.isAwaited(value...)) return;
            slot.ended = slot.isOnce;
            slot.handler(value...);
        } catch (const std::exception& failure) {
            LogFailure("a handler", failure);
        }
    }
    struct List {
        std::vector<std::shared_ptr<Slot>> slots;
        std::size_t sweepAt = 8;
        int raising = 0;
        unsigned raises = 0;     // up to now
        bool hasEnded = false;   // one whom a raise came by
        bool isForsaken = false; // its signal went while it was raised
    };
    struct Forsake {
        void operator()(List* list) const {
            if (list->raising > 0)
                list->isForsaken = true;
            else
                delete list;
        }
    };
    struct Raising { // also left when a handler throws
        explicit Raising(List& l) : list(l) { ++list.raising; }
        ~Raising() {
            if (list.raising == 1 && list.hasEnded) Sweep(list);
            if (--list.raising == 0 && list.isForsaken) delete &list;
        }
        List& list;
    };
    Subscription Add(Slot added) const {
        if (!_list) _list.reset(new List);
        if (_list->raising == 0 && _list->slots.size() >= _list->sweepAt) Sweep(*_list);
        auto slot = std::make_shared<Slot>(std::move(added));
        Subscription subscription(std::shared_ptr<bool>(slot, &slot->ended));
        _list->slots.push_back(std::move(slot));
        return subscription;
    }
    static void Sweep(List& list) {
        std::erase_if(list.slots, [](const std::shared_ptr<Slot>& s) { return s->ended; });
        list.sweepAt = list.slots.size() * 2 + 8;
        list.hasEnded = false;
    }

    mutable std::unique_ptr<List, Forsake> _list; // made for the first subscriber
};
