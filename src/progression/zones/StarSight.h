#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Object.h"

// A decoration that the park gets with a star level, such as a balloon, or with a star on the way to the next one.
// Its object is off until then.
class StarSight : public Component {
public:
    int _number = 0; // the star level that brings it, as the bar of stars has it
    int _stars = 0;  // instead: so many stars of the park

    void Await(const Reactive<int>& starLevel, const Reactive<int>& stars); // once those of the park are counted

private:
    void Appear();

    Subscriptions _coming;
};
BOOST_DESCRIBE_STRUCT(StarSight, (), (_number, _stars))
