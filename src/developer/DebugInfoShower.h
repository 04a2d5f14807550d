#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class AdvancedDebugSystem;
class Label;

// A debug overlay on the park: what it earns, how much each station asks for its next level, and how far the run on
// Wharf Street is.
class DebugInfoShower : public Component {
public:
    Ref<Label> _text;

    void Update() override;

private:
    friend Container;
    struct Needs {
        const AdvancedDebugSystem& advancedDebugSystem;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(DebugInfoShower, (), (_text))
