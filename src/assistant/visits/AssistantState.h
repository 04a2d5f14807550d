#pragma once
#include <boost/describe/enum.hpp>

enum class AssistantState {
    NotAvailable = 0,    // away, until he comes again
    Available = 1,       // stands at his place and can be asked
    Used = 2,            // works
    WalkingBack = 3,     // his time is over
    AwaitingRestart = 4, // back at his place; he would stay once more
    Animating = 5,       // arrives
    ForceSpawn = 6       // for a moment, as the park begins: he was at work when the player left
};
BOOST_DESCRIBE_ENUM(AssistantState, NotAvailable, Available, Used, WalkingBack, AwaitingRestart, Animating, ForceSpawn)
