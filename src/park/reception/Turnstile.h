#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Container.h"

class Animator;
class Infos;

// A gate that opens for everybody who comes or goes, and closes behind them. It bars nobody's way.
class Turnstile : public Component {
public:
    void Start() override { StartRoutine("watch the gate", Watch()); }

private:
    friend Container;
    struct Needs {
        Infos& infos;
    };
    Given<Needs> _needs;

    Task<> Watch();
    bool IsSomebodyNear() const;
};
