#pragma once
#include <boost/describe.hpp>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/motion/Clip.h"

class ContentCheck;

// What an animator can play, as content gives it: states with their clips, and the numbers that steer them.
struct ControllerSettings {
    struct State {
        std::vector<std::string> clips;
        std::string pick;     // the parameter that chooses among several clips, from 0
        std::string blend;    // of two clips, the parameter that mixes them: 0 is the first, 1 the second
        std::string speed;    // the parameter that says how fast it plays
        std::string then;     // the state that follows by itself once the clip is over
        bool returns = false; // to the state before it once the clip is over
        float fade = 0.15f;   // seconds in which the pose before it goes over into it

        void CheckSettings(const ContentCheck& check) const;
    };
    std::string base;                        // another controller, whose states and parameters this one builds on
    bool isCharacter = true;                 // moves the parts of the skeleton, else objects below it by name
    std::string first;                       // where it begins
    std::map<std::string, float> parameters; // with their values at the beginning
    std::map<std::string, State> states;
};
BOOST_DESCRIBE_STRUCT(ControllerSettings::State, (), (clips, pick, blend, speed, then, returns, fade))
BOOST_DESCRIBE_STRUCT(ControllerSettings, (), (base, isCharacter, first, parameters, states))

// The same, ready to play. Shared by all animators that use it.
struct AnimatorController {
    static constexpr std::size_t MostParts = 32;
    struct State {
        std::string name; // also that of the trigger which leads to it
        std::vector<std::shared_ptr<const Clip>> clips;
        int pick = -1, speed = -1; // places in the list of parameters; -1: none
        int then = -1;
        bool returns = false;
        float fade = 0;
        int blend = -1; // like `pick`
    };
    std::string name;
    std::vector<std::string> parts; // in the order of a pose
    std::vector<std::string> parameters;
    std::vector<float> values; // of the parameters at the beginning
    std::vector<State> states;
    int first = 0;

    int FindState(std::string_view state) const; // -1 when there is none
    int FindParameter(std::string_view parameter) const;
};
