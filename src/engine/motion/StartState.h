#pragma once
#include "engine/motion/Animator.h"
#include "engine/scene/Object.h"

// The animator beside it begins in this state.
class StartState : public Component {
public:
    std::string _state;

    void CheckSettings(const ContentCheck& check) const;
    void Enable() override { Owner().Find<Animator>()->Play(_state); }
};
BOOST_DESCRIBE_STRUCT(StartState, (), (_state))
