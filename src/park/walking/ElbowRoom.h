#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Math.h"

// Keeps a crowd apart where it is seen: who meets somebody goes by on the right, who stands too close makes room.
struct ElbowRoom {
    float _leastDistance = 1.2f; // units between two people
    float _mostAside = 0.9f;     // units that somebody is seen beside the right place
    float _foresight = 0.6f;     // seconds ahead that people look

    struct Person {
        Vec3 place{0}, way{0}; // by the rules; units a second
        Vec3 aside{0};
        bool makesRoom = true; // others go round who doesn't
        float more = 0;        // units of room that this one needs on top, as with a chair
    };
    void MakeRoom(std::vector<Person*>& people, float seconds) const; // sorts them from left to right

private:
    void Push(Person& one, Person& other, float seconds) const;
};
BOOST_DESCRIBE_STRUCT(ElbowRoom, (), (_leastDistance, _mostAside, _foresight))
