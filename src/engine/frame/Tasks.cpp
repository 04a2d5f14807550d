#include "engine/frame/Tasks.h"

#include <algorithm>

#include "engine/frame/Clock.h"

namespace {
constexpr double RoundingOfWaits = 1e-6; // seconds; 0.1f is a little more than six steps
} // namespace

namespace task_detail {

double LengthOf(Frames wait) { return static_cast<double>(wait.count) / Clock::StepsPerSecond; }

void BeginPolledWait(TaskRun& run, Wait& wait, std::coroutine_handle<> waiting) {
    run._owner.Wait(waiting, {&run, &wait, 0, false, CancelToken::Glance(run._token)});
}

void BeginTimedWait(TaskRun& run, double seconds, bool isUnscaled, std::coroutine_handle<> waiting) {
    const Clock& clock = run._owner.Time();
    const double now = isUnscaled ? clock.UnscaledTime() : clock.GameTime();
    run._owner.Wait(waiting,
                    {&run, nullptr, now + seconds - RoundingOfWaits, isUnscaled, CancelToken::Glance(run._token)});
}

void BeginOutsideWait(TaskRun& run, std::coroutine_handle<> waiting) {
    run._isListed = false;
    run._waiting = waiting;
}

void GoOnFromOutside(TaskRun& run) {
    if (run._token.IsCancelled()) return run._owner.End(run, TaskOutcome::Cancelled);
    run._owner.GoOn(run, std::exchange(run._waiting, {}));
}

void GoOnWith(TaskRun& run, std::coroutine_handle<> next) { run._next = next; }

} // namespace task_detail

TaskRun::TaskRun(Tasks& owner, std::string name, const CancelToken& token, Task<> task)
    : _owner(owner), _name(std::move(name)), _token(token), _task(std::move(task)) {
    _task._handle.promise().run = this;
}

void TaskRun::EndItself() {
    CancelSource ended(_token);
    ended.Cancel();
    _token = ended.Token();
    if (!_isRunning) _owner.End(*this, TaskOutcome::Cancelled);
}

Tasks::Tasks(const Clock& clock) : _clock(clock) {}

Tasks::~Tasks() {
    _waiting.clear();
    while (!_runs.empty()) End(*_runs.back(), TaskOutcome::Cancelled);
}

StartedTask Tasks::Start(std::string name, const CancelToken& token, Task<> task) {
    if (token.IsCancelled()) return {};
    auto made = std::make_unique<TaskRun>(*this, std::move(name), token, std::move(task));
    TaskRun& run = *made;
    StartedTask started(run._state);
    run._index = _runs.size();
    _runs.push_back(std::move(made));
    GoOn(run, run._task._handle);
    return started;
}

void Tasks::Wait(std::coroutine_handle<> next, const Waiting& waiting) {
    waiting.run->_isListed = true;
    waiting.run->_waiting = next;
    _waiting.push_back(waiting);
}

bool Tasks::IsOver(const Waiting& waiting) const {
    if (waiting.condition) return waiting.condition->IsOver();
    return (waiting.isUnscaled ? _clock.UnscaledTime() : _clock.GameTime()) >= waiting.end;
}

void Tasks::Step() {
    const std::size_t count = _waiting.size();
    _stepping = true;
    for (std::size_t i = 0; i < count; ++i) {
        TaskRun* run = _waiting[i].run;
        if (!run) continue; // ended by one before it
        if (_waiting[i].token.IsCancelled()) {
            _waiting[i].run = nullptr;
            _hasGaps = true;
            End(*run, TaskOutcome::Cancelled);
            continue;
        }
        if (!IsOver(_waiting[i])) continue;
        _waiting[i].run = nullptr;
        _hasGaps = true;
        run->_isListed = false;
        GoOn(*run, std::exchange(run->_waiting, {}));
    }
    _stepping = false;
    Tidy();
}

void Tasks::Tidy() {
    if (!std::exchange(_hasGaps, false)) return;
    std::erase_if(_waiting, [](const Waiting& waiting) { return !waiting.run; });
}

void Tasks::Sweep() {
    for (std::size_t i = _runs.size(); i-- > 0;) {
        if (i >= _runs.size()) continue; // the locals of one may end others
        if (TaskRun& run = *_runs[i]; !run._isRunning && run._token.IsCancelled()) End(run, TaskOutcome::Cancelled);
    }
}

// Every resumption comes from this loop: the stack does not grow, whatever awaits what.
void Tasks::GoOn(TaskRun& run, std::coroutine_handle<> next) {
    run._isRunning = true;
    for (run._next = next; run._next;) std::exchange(run._next, {}).resume();
    run._isRunning = false;
    if (!run._task._handle.done()) {
        if (!run._waiting || (!run._isListed && run._token.IsCancelled())) End(run, TaskOutcome::Cancelled);
        return;
    }
    TaskOutcome outcome = TaskOutcome::Done;
    try {
        run._task._handle.promise().Result();
    } catch (const std::exception& failure) {
        outcome = TaskOutcome::Failed;
        LogFailure(run._name, failure);
    }
    End(run, outcome);
}

void Tasks::End(TaskRun& run, TaskOutcome outcome) {
    if (run._isListed) {
        for (Waiting& waiting : _waiting)
            if (waiting.run == &run) waiting.run = nullptr;
        _hasGaps = true;
        if (!_stepping) Tidy();
    }
    // Off the list before its locals go, since they may start or end others.
    const std::unique_ptr<TaskRun> gone = std::move(_runs[run._index]);
    if (run._index + 1 != _runs.size()) {
        _runs[run._index] = std::move(_runs.back());
        _runs[run._index]->_index = run._index;
    }
    _runs.pop_back();
    const auto state = gone->_state;
    { const Task<> locals = std::move(gone->_task); }
    state->outcome = outcome;
    state->ended.Raise(outcome);
}
