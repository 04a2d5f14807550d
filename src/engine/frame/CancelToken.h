#pragma once
#include <memory>

// Tells a task that what it works for has ended. A token of a token is cancelled with it.
class CancelToken {
    struct State {
        bool cancelled = false;
        std::shared_ptr<State> outer;
    };

public:
    // Asks for a token that somebody else keeps.
    class Glance {
    public:
        explicit Glance(const CancelToken& kept) : _state(kept._state.get()) {}
        bool IsCancelled() const {
            for (const State* s = _state; s; s = s->outer.get())
                if (s->cancelled) return true;
            return false;
        }

    private:
        const State* _state;
    };

    CancelToken() = default; // never cancelled
    bool IsCancelled() const { return Glance(*this).IsCancelled(); }

private:
    friend class CancelSource;
    explicit CancelToken(std::shared_ptr<State> state) : _state(std::move(state)) {}
    std::shared_ptr<State> _state;
};

class CancelSource {
public:
    CancelSource() = default;
    explicit CancelSource(const CancelToken& outer)
        : _state(std::make_shared<CancelToken::State>(CancelToken::State{false, outer._state})) {}
    CancelSource(CancelSource&&) = default;
    CancelSource& operator=(CancelSource&&) = default;
    void Cancel() { State()->cancelled = true; }
    CancelToken Token() const { return CancelToken(State()); }

private:
    const std::shared_ptr<CancelToken::State>& State() const {
        if (!_state) _state = std::make_shared<CancelToken::State>();
        return _state;
    }
    mutable std::shared_ptr<CancelToken::State> _state; // most components never hand out a token
};
