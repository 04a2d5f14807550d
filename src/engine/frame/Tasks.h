#pragma once
#include <coroutine>
#include <memory>
#include <string>
#include <vector>

#include "engine/frame/CancelToken.h"
#include "engine/frame/Task.h"

class Clock;

enum class TaskOutcome { Running, Done, Failed, Cancelled };

// A started task, to wait for or to ask about. `co_await started` ends with it when it is cancelled;
// `co_await started.Outcome()` goes on and tells how it ended. Both go on inside the call that ends it.
class StartedTask {
public:
    struct State {
        TaskOutcome outcome = TaskOutcome::Running;
        Signal<TaskOutcome> ended;
    };
    StartedTask() : _state(std::make_shared<State>()) { _state->outcome = TaskOutcome::Cancelled; }
    explicit StartedTask(std::shared_ptr<State> state) : _state(std::move(state)) {}
    TaskOutcome HowItWent() const { return _state->outcome; }
    bool IsRunning() const { return _state->outcome == TaskOutcome::Running; }
    const Signal<TaskOutcome>& Ended() const { return _state->ended; }

    auto AwaitIn(TaskRun& run) const { return Awaiter<true>{run, _state}; }
    auto Outcome() const {
        struct Asking {
            std::shared_ptr<State> state;
            auto AwaitIn(TaskRun& run) const { return Awaiter<false>{run, state}; }
        };
        return Asking{_state};
    }

private:
    template <bool EndsWithIt>
    struct Awaiter {
        TaskRun& run;
        std::shared_ptr<State> state;
        Subscription subscription = {};
        ~Awaiter() { subscription.End(); }
        bool await_ready() const noexcept { return !EndsWithIt && state->outcome != TaskOutcome::Running; }
        bool await_suspend(std::coroutine_handle<> waiting);
        TaskOutcome await_resume() const noexcept { return state->outcome; }
    };
    std::shared_ptr<State> _state;
};

// The coroutines (tasks) of one scene, or of the process, that go on in the same phase of a step.
class Tasks {
public:
    explicit Tasks(const Clock& clock);
    ~Tasks();
    Tasks(const Tasks&) = delete;

    // Runs it up to its first wait.
    StartedTask Start(std::string name, const CancelToken& token, Task<> task);

    // Goes on with whoever has waited long enough, in the order in which they began to wait. Whoever begins to wait
    // from here on is asked in the next step.
    void Step();

    // Ends what was cancelled and goes on with nothing: the locals of tasks may use objects that are about to go.
    void Sweep();

    std::size_t Count() const { return _runs.size(); }
    const Clock& Time() const { return _clock; }

private:
    friend class TaskRun;
    friend void task_detail::BeginPolledWait(TaskRun&, task_detail::Wait&, std::coroutine_handle<>);
    friend void task_detail::BeginTimedWait(TaskRun&, double, bool, std::coroutine_handle<>);
    friend void task_detail::GoOnFromOutside(TaskRun&);
    struct Waiting {                  // all that a step asks about it, side by side
        TaskRun* run;                 // none: it goes on, or has ended
        task_detail::Wait* condition; // none: it waits for a time
        double end = 0;               // of that time
        bool isUnscaled = false;
        CancelToken::Glance token;
    };
    void Wait(std::coroutine_handle<> next, const Waiting& waiting); // from the next step on it is asked about
    bool IsOver(const Waiting& waiting) const;
    void Tidy(); // of those who no longer wait
    void GoOn(TaskRun& run, std::coroutine_handle<> next);
    void End(TaskRun& run, TaskOutcome outcome);

    const Clock& _clock;
    std::vector<std::unique_ptr<TaskRun>> _runs;
    std::vector<Waiting> _waiting;            // in the order in which they began to wait
    bool _stepping = false, _hasGaps = false; // among those who wait
};

class TaskRun {
public:
    TaskRun(Tasks& owner, std::string name, const CancelToken& token, Task<> task);

    void EndItself(); // because what it waited for was cancelled

private:
    friend class Tasks;
    friend void task_detail::BeginPolledWait(TaskRun&, task_detail::Wait&, std::coroutine_handle<>);
    friend void task_detail::BeginTimedWait(TaskRun&, double, bool, std::coroutine_handle<>);
    friend void task_detail::BeginOutsideWait(TaskRun&, std::coroutine_handle<>);
    friend void task_detail::GoOnFromOutside(TaskRun&);
    friend void task_detail::GoOnWith(TaskRun&, std::coroutine_handle<>);

    Tasks& _owner;
    std::string _name;
    CancelToken _token;
    Task<> _task;
    std::shared_ptr<StartedTask::State> _state = std::make_shared<StartedTask::State>();
    std::size_t _index = 0;           // in the owner's list of runs
    std::coroutine_handle<> _waiting; // goes on after the wait
    std::coroutine_handle<> _next;    // goes on now
    bool _isListed = false;           // among those whom their owner asks about in each step
    bool _isRunning = false;
};

template <bool EndsWithIt>
bool StartedTask::Awaiter<EndsWithIt>::await_suspend(std::coroutine_handle<> waiting) {
    if (state->outcome == TaskOutcome::Done || state->outcome == TaskOutcome::Failed) return false;
    task_detail::BeginOutsideWait(run, waiting);
    const auto ended = [this](TaskOutcome outcome) {
        subscription.End();
        if (EndsWithIt && outcome == TaskOutcome::Cancelled)
            run.EndItself();
        else
            task_detail::GoOnFromOutside(run);
    };
    if (state->outcome == TaskOutcome::Cancelled)
        run.EndItself();
    else
        subscription = state->ended.Subscribe(ended);
    return true;
}
