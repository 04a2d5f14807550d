#pragma once
#include <concepts>
#include <coroutine>
#include <exception>
#include <optional>
#include <tuple>
#include <type_traits>
#include <utility>

#include "engine/reactive/Signal.h"

// A task is a coroutine that waits in game time. Start it with Tasks::Start. Its parameters are values or handles,
// never references to what may go first, and it is never a lambda with captures.
//
//     Task<> Serve(Ref<Visitor> visitor) {
//         co_await Seconds{1.5};
//         co_await Until{[&] { return visitor->HasArrived(); }};
//     }

// Each gives up the step, even when it holds already.
template <std::predicate Condition>
struct Until {
    static_assert(std::is_trivially_destructible_v<Condition>, "capture by reference: the condition lives in the task");
    Condition condition;
};
template <class Condition>
Until(Condition) -> Until<Condition>;
// A timer, or delay: waits so long in game time, which stands still during a pause.
struct Seconds {
    double time;
};
// The same in real time.
struct UnscaledSeconds {
    double time;
};
struct Frames {
    int count;
};

// Goes on inside the next raise of the signal, and gives what it carried.
template <class... T>
struct Next {
    explicit Next(const Signal<T...>& s) : signal(s) {}
    const Signal<T...>& signal;
};

class Clock;
class Tasks;
class TaskRun; // one started task with all that it awaits

namespace task_detail {

struct Wait { // lives in the frame of the waiting coroutine
    virtual bool IsOver() = 0;

protected:
    ~Wait() = default;
};

void BeginPolledWait(TaskRun& run, Wait& wait, std::coroutine_handle<> waiting);
void BeginTimedWait(TaskRun& run, double seconds, bool isUnscaled, std::coroutine_handle<> waiting);
double LengthOf(Frames wait); // in seconds
void BeginOutsideWait(TaskRun& run, std::coroutine_handle<> waiting);
void GoOnFromOutside(TaskRun& run);
void GoOnWith(TaskRun& run, std::coroutine_handle<> next);

template <class Over>
struct PolledWait final : Wait {
    PolledWait(TaskRun& r, Over o) : run(r), over(std::move(o)) {}
    TaskRun& run;
    Over over;
    std::exception_ptr failure = {}; // of the condition: it belongs to the task that waits, and nobody else
    bool IsOver() override {
        try {
            return over();
        } catch (...) {
            failure = std::current_exception();
            return true;
        }
    }
    bool await_ready() const noexcept { return false; }
    void await_suspend(std::coroutine_handle<> waiting) { BeginPolledWait(run, *this, waiting); }
    void await_resume() const {
        if (failure) std::rethrow_exception(failure);
    }
};

struct TimedWait {
    TaskRun& run;
    double seconds;
    bool isUnscaled;
    bool await_ready() const noexcept { return false; }
    void await_suspend(std::coroutine_handle<> waiting) const { BeginTimedWait(run, seconds, isUnscaled, waiting); }
    void await_resume() const noexcept {}
};

template <class... T>
struct SignalWait {
    TaskRun& run;
    const Signal<T...>& signal;
    std::optional<std::tuple<T...>> value = {};
    Subscription subscription = {};
    ~SignalWait() { subscription.End(); }
    bool await_ready() const noexcept { return false; }
    void await_suspend(std::coroutine_handle<> waiting) {
        BeginOutsideWait(run, waiting);
        subscription = signal.Subscribe([this](const T&... carried) {
            subscription.End();
            value.emplace(carried...);
            GoOnFromOutside(run);
        });
    }
    auto await_resume() {
        if constexpr (sizeof...(T) == 1)
            return std::get<0>(std::move(*value));
        else if constexpr (sizeof...(T) > 1)
            return std::move(*value);
    }
};

struct PromiseBase {
    TaskRun* run = nullptr;
    std::coroutine_handle<> awaiter;
    std::exception_ptr error;

    struct Final {
        bool await_ready() noexcept { return false; }
        template <class P>
        void await_suspend(std::coroutine_handle<P> finished) noexcept {
            GoOnWith(*finished.promise().run, finished.promise().awaiter);
        }
        void await_resume() noexcept {}
    };
    std::suspend_always initial_suspend() noexcept { return {}; }
    Final final_suspend() noexcept { return {}; }
    void unhandled_exception() { error = std::current_exception(); }

    template <class Condition>
    auto await_transform(Until<Condition> until) {
        return PolledWait<Condition>(*run, std::move(until.condition));
    }
    auto await_transform(Seconds wait) { return TimedWait{*run, wait.time, false}; }
    auto await_transform(UnscaledSeconds wait) { return TimedWait{*run, wait.time, true}; }
    auto await_transform(Frames wait) { return TimedWait{*run, LengthOf(wait), true}; }
    template <class... T>
    auto await_transform(Next<T...> next) {
        return SignalWait<T...>{*run, next.signal};
    }
    template <class Awaited>
    auto await_transform(Awaited&& awaited) requires requires(TaskRun& r) {
        awaited.AwaitIn(r);
    }
    { return awaited.AwaitIn(*run); }
};

template <class T>
struct Promise : PromiseBase {
    std::optional<T> value;
    void return_value(T v) { value.emplace(std::move(v)); }
    T Result() {
        if (error) std::rethrow_exception(error);
        return std::move(*value);
    }
};
template <>
struct Promise<void> : PromiseBase {
    void return_void() {}
    void Result() {
        if (error) std::rethrow_exception(error);
    }
};

} // namespace task_detail

template <class T = void>
class [[nodiscard]] Task {
public:
    struct promise_type : task_detail::Promise<T> {
        Task get_return_object() { return Task(Handle::from_promise(*this)); }
    };
    using Handle = std::coroutine_handle<promise_type>;

    Task(Task&& other) noexcept : _handle(std::exchange(other._handle, {})) {}
    Task& operator=(Task&& other) noexcept {
        std::swap(_handle, other._handle);
        return *this;
    }
    ~Task() {
        if (_handle) _handle.destroy();
    }

    // Awaited by another task, it runs in that one's turns and ends with it.
    auto AwaitIn(TaskRun& run) const {
        struct Awaiter {
            Handle handle;
            TaskRun& run;
            bool await_ready() const noexcept { return false; }
            void await_suspend(std::coroutine_handle<> awaiter) {
                handle.promise().run = &run;
                handle.promise().awaiter = awaiter;
                task_detail::GoOnWith(run, handle);
            }
            T await_resume() { return handle.promise().Result(); }
        };
        return Awaiter{_handle, run};
    }

private:
    friend class TaskRun;
    friend class Tasks;
    explicit Task(Handle handle) : _handle(handle) {}
    Handle _handle;
};
