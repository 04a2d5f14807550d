#pragma once
#include <string_view>

// What can take over the screen: whoever does names its kind, and how urgent it is. A higher priority plays first:
//
//     250 to 300  ads, and links that were followed  65 to 75  tutorials
//     200  greetings at the start                    25 to 45  windows that the player or an event opens
//     130  another scene takes over                  up to 10  whatever can wait
//     105 to 120  what has happened in the park      -1        after all others
struct QueuedEventType {
    std::string_view name;
    int priority = -1;
    bool operator==(const QueuedEventType&) const = default;
};
