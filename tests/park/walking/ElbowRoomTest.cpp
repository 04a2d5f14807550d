/*
 * Checks that people who meet step aside far enough and never farther than _mostAside. MakeRoom
 * changes only each person's aside, so the real position is place plus aside, and the tests move
 * place themselves.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "park/walking/ElbowRoom.h"

namespace {

using Person = ElbowRoom::Person;

float NearestWhilePassing(std::vector<Person> people) {
    // At 3 units a second, somebody starting at -4 reaches the middle after about 80 of the 240
    // steps, well after the 30 that aren't measured.
    static constexpr float Step = 1.f / 60;
    std::vector<Person*> all;
    for (Person& person : people) all.push_back(&person);
    float nearest = 100;
    for (int i = 0; i < 240; ++i) {
        for (Person& person : people) person.place += person.way * Step;
        ElbowRoom().MakeRoom(all, Step);
        if (i < 30) continue; // time to make room
        nearest = std::min(nearest, FlatDistance(people[0].place + people[0].aside, people[1].place + people[1].aside));
        for (const Person& person : people) EXPECT_LE(glm::length(person.aside), ElbowRoom()._mostAside + 0.001f);
    }
    return nearest;
}

TEST(ElbowRoomTest, NobodyWalksThroughAnybody) {
    const Vec3 east(3, 0, 0), north(0, 0, 3);
    const Person eastbound{{-4, 0, 0}, east}, standing{{0, 0, 0}};
    EXPECT_GT(NearestWhilePassing({eastbound, {{4, 0, 0}, -east}}), 0.6f) << "head on";
    EXPECT_GT(NearestWhilePassing({eastbound, {{0, 0, -4}, north}}), 0.6f) << "across";
    EXPECT_GT(NearestWhilePassing({eastbound, standing}), 0.6f);
    EXPECT_GT(NearestWhilePassing({standing, standing}), 0.4f) << "sent to the same place";
}

TEST(ElbowRoomTest, WhoIsAtWorkStaysAndOthersGoRound) {
    Person worker{{0, 0, 0}}, guest{{0.3f, 0, 0}};
    worker.makesRoom = false;
    std::vector<Person*> all{&guest, &worker};
    for (int i = 0; i < 120; ++i) ElbowRoom().MakeRoom(all, 1.f / 60);
    EXPECT_EQ(worker.aside, Vec3(0));
    // The guest began 0.3 to the right and is pushed further that way, ending more than 0.6 from
    // the worker.
    EXPECT_GT(guest.aside.x, 0.3f);
}

} // namespace
