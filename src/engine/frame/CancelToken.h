#pragma once
#include <memory>

// Tells a task that what it works for has ended. A token of a token is cancelled with it.
class CancelToken {
public:
    CancelToken() = default; // never cancelled
    bool IsCancelled() const {
        for (const State* s = _state.get(); s; s = s->outer.get())
            if (s->cancelled) return true;
        return false;
    }

private:
    friend class CancelSource;
    struct State {
        bool cancelled = false;
        std::shared_ptr<State> outer;
    };
    explicit CancelToken(std::shared_ptr<State> state) : _state(std::move(state)) {}
    std::shared_ptr<State> _state;
};

class CancelSource {
public:
    explicit CancelSource(const CancelToken& outer = {})
        : _state(std::make_shared<CancelToken::State>(CancelToken::State{false, outer._state})) {}
    void Cancel() { _state->cancelled = true; }
    CancelToken Token() const { return CancelToken(_state); }

private:
    std::shared_ptr<CancelToken::State> _state;
};
