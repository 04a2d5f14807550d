#pragma once
#include <memory>
#include <utility>
#include <vector>

// What keeps a handler on a signal. Copies end the same one; ending twice is harmless, and so is ending it after the
// signal went.
class Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::weak_ptr<bool> ended) : _ended(std::move(ended)) {}
    void End() const {
        if (const auto ended = _ended.lock()) *ended = true;
    }
    bool Ended() const {
        const auto ended = _ended.lock();
        return !ended || *ended;
    }

private:
    std::weak_ptr<bool> _ended;
};

// Ends what it holds when cleared or destroyed. One subscription can sit in several.
class Subscriptions {
public:
    Subscriptions() = default;
    Subscriptions(const Subscriptions&) = delete;
    Subscriptions& operator=(const Subscriptions&) = delete;
    ~Subscriptions() { Clear(); }

    void Add(Subscription subscription) {
        if (_all.size() == _sweepAt) { // those that ended by themselves must not pile up in a long life
            std::erase_if(_all, [](const Subscription& s) { return s.Ended(); });
            _sweepAt = _all.size() * 2 + 16;
        }
        _all.push_back(std::move(subscription));
    }
    void Clear() {
        for (const Subscription& s : std::exchange(_all, {})) s.End();
        _sweepAt = 16;
    }

private:
    std::vector<Subscription> _all;
    std::size_t _sweepAt = 16;
};
