/*
 * Shifts people sideways from their places so that they don't overlap on screen. MakeRoom pushes
 * apart the pairs that are or will soon be too close, then lets each shift fade and limits it.
 * Only aside changes, never place or way, and the shift carries over from call to call.
 */
#include "park/walking/ElbowRoom.h"

#include <algorithm>
#include <cmath>

static constexpr float Quickness = 9, Return = 1.6f; // a second

// The player looks down at 40 degrees: who stands behind somebody needs more room not to be hidden.
static constexpr float Depth = 0.64f;
static Vec3 AsThePlayerSees(Vec3 way) { return {way.x, 0, way.z * Depth}; }

void ElbowRoom::MakeRoom(std::vector<Person*>& people, float seconds) const {
    static constexpr float Fastest = 5; // units a second, of people who look ahead
    float most = 0;
    for (const Person* person : people) most = std::max(most, person->more);
    // An upper limit for how far apart a pair can still matter: 1.2 + 2 * (0.9 + 0.6 * 5) = 9
    // units by default. Sorted by x, the inner loop can stop at the first person beyond it.
    const float reach = _leastDistance + 2 * most + 2 * (_mostAside + _foresight * Fastest);
    std::ranges::sort(people, {}, [](const Person* person) { return person->place.x; });
    for (std::size_t i = 0; i < people.size(); ++i)
        for (std::size_t k = i + 1; k < people.size() && people[k]->place.x - people[i]->place.x < reach; ++k)
            if (std::abs(people[k]->place.z - people[i]->place.z) * Depth < reach)
                Push(*people[i], *people[k], seconds);
    for (Person* person : people) {
        // Exponential fading doesn't depend on the frame rate: about a fifth is left after one
        // second.
        person->aside *= std::exp(-Return * seconds);
        const float mostAside = _mostAside + person->more;
        if (const float far = glm::length(person->aside); far > mostAside) person->aside *= mostAside / far;
    }
}

void ElbowRoom::Push(Person& one, Person& other, float seconds) const {
    if (!one.makesRoom && !other.makesRoom) return;
    const Vec3 apart = AsThePlayerSees(one.place + one.aside - other.place - other.aside);
    const Vec3 way = AsThePlayerSees(one.way - other.way);
    const float speed = glm::dot(way, way);
    // The moment when the two are closest: 2 units apart and closing at 4 a second gives 8 / 16 =
    // 0.5 seconds. Pairs that move apart get 0.
    const float meeting = speed > 0 ? std::clamp(-glm::dot(apart, way) / speed, 0.f, _foresight) : 0;
    const Vec3 then = apart + way * meeting;
    const float distance = glm::length(then);
    const float least = _leastDistance + one.more + other.more;
    if (distance >= least) return;
    const Vec3 heading = speed > 0 ? way / std::sqrt(speed) : Vec3(0, 0, 1);
    // When they would almost coincide, their distance gives no usable direction, so they move at
    // right angles to their relative heading.
    const Vec3 away = distance > 0.1f ? then / distance : Vec3(heading.z, 0, -heading.x);
    // Later meetings push less: 1 for now, 0.5 for half a second ahead, 0.4 at the default limit
    // of 0.6.
    const float urgency = 1 - 0.6f * meeting / _foresight;
    const Vec3 push = away * ((least - distance) * urgency * std::min(Quickness * seconds, 1.f));
    const float share = one.makesRoom && other.makesRoom ? 0.5f : 1;
    if (one.makesRoom) one.aside += push * share;
    if (other.makesRoom) other.aside -= push * share;
}
