#pragma once
#include <boost/describe.hpp>

enum class CharacterState {
    Idle = 0,
    Walking = 1,
    Sleeping = 2, // an employee who waits for work
    Processing = 3,
    SleepWalking = 4 // to where it will wait, free to be called on the way
};

constexpr bool ReadyForProcess(CharacterState state) { return state == CharacterState::Idle; }

// What a character does with its swim tube.
enum class CharacterTubeState {
    None = 0,
    Walking = 1,
    Sliding = 2,
    Delivering = 3,
    Swimming = 4,
    Falling = 5,
    FallingByCannon = 6
};
BOOST_DESCRIBE_ENUM(CharacterTubeState, None, Walking, Sliding, Delivering, Swimming, Falling, FallingByCannon)
