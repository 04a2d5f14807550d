#pragma once
#include <cstdint>
#include <string>
#include <variant>
#include <vector>

// What the studio's server takes; each arrives in the type that it has here.
using EventValue = std::variant<std::uint8_t, std::int8_t, std::int16_t, std::uint16_t, std::int32_t, std::uint32_t,
                                std::int64_t, float, double, std::string, bool>;

struct EventParameter {
    std::string name;
    EventValue value;
};
using EventParameters = std::vector<EventParameter>; // in the order in which they were given
