#pragma once
#include <memory>
#include <utility>
#include <vector>

// What keeps a handler on a signal: it ends with the last copy. Ending twice is harmless, and so is ending it after the
// signal went.
class [[nodiscard]] Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::weak_ptr<bool> ended) : _ending(std::make_shared<Ending>(std::move(ended))) {}
    void End() const {
        if (_ending) _ending->Now();
    }
    bool Ended() const {
        const auto ended = _ending ? _ending->ended.lock() : nullptr;
        return !ended || *ended;
    }
    void ForGood() const { // nobody keeps it: it lasts as long as the signal, and so must all that the handler uses
        if (_ending) _ending->ended.reset();
    }

private:
    struct Ending {
        explicit Ending(std::weak_ptr<bool> e) : ended(std::move(e)) {}
        Ending(const Ending&) = delete;
        ~Ending() { Now(); }
        void Now() const {
            if (const auto e = ended.lock()) *e = true;
        }
        std::weak_ptr<bool> ended;
    };
    std::shared_ptr<Ending> _ending;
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
