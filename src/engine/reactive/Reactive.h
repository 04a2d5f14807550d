#pragma once
#include <utility>

#include "engine/reactive/Signal.h"

// An observable value: reports its changes, at once and in order of subscription.
template <class T>
class Reactive {
public:
    Reactive() = default;
    explicit Reactive(T value) : _value(std::move(value)) {}

    const T& Get() const { return _value; }

    void Set(T value) {
        if (!(value == _value)) Notify(std::move(value));
    }

    // Reports an equal value too.
    void Notify(T value) {
        _value = std::move(value);
        const T reported = _value; // a handler may set a newer value: all hear of that, and this report ends there
        _changed.RaiseLatest(reported);
    }
    void Notify() { Notify(_value); }

    // Hands over the current value before it returns, then every change. On the list only after the first value.
    Subscription Subscribe(std::function<void(const T&)> handler) const {
        handler(T(_value));
        return _changed.Subscribe(std::move(handler));
    }

    // Skips the current value.
    Subscription SubscribeChanges(std::function<void(const T&)> handler) const {
        return _changed.Subscribe(std::move(handler));
    }
    // Only the next value that holds, but not the current one.
    Subscription SubscribeNext(std::function<bool(const T&)> holds, std::function<void(const T&)> handler) const {
        return _changed.SubscribeOnce(std::move(handler), std::move(holds));
    }

private:
    T _value{};
    Signal<T> _changed;
};

// Calls once, with the first value that holds; at once when the current one does.
template <class T, class Holds, class Then>
Subscription First(const Reactive<T>& reactive, Holds holds, Then then) {
    if (const T now = reactive.Get(); holds(now)) {
        then(now);
        return {};
    }
    return reactive.SubscribeNext(holds, then);
}
template <class Then>
Subscription FirstTrue(const Reactive<bool>& reactive, Then then) {
    // clang-format off
    return First(reactive, [](bool on) { return on; }, [then](bool) { then(); });
    // clang-format on
}

// A read-only value made of others. It ends with its sources or with itself, whichever goes first.
template <class Result>
class Derived {
public:
    template <class Make, class... Source>
    explicit Derived(Make make, const Reactive<Source>&... sources) {
        const auto refresh = [this, make, &sources...] { _value.Set(make(sources.Get()...)); };
        refresh();
        (_sources.Add(sources.SubscribeChanges([refresh](const Source&) { refresh(); })), ...);
    }
    Derived(const Derived&) = delete;

    const Result& Get() const { return _value.Get(); }
    const Reactive<Result>& Value() const { return _value; }

private:
    Reactive<Result> _value;
    Subscriptions _sources;
};
