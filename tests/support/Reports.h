#pragma once
#include <fmt/format.h>

#include <algorithm>
#include <string>
#include <vector>

#include "analytics/events/EventQueue.h"

// What a game that has not begun to send told its studio since the last call, as "name value value"; only these, if any
// are named.
inline std::vector<std::string> TakeReports(EventQueue& reports, const std::vector<std::string>& names = {}) {
    std::vector<std::string> told;
    for (const CachedEvent& event : reports.TakeCachedEvents()) {
        if (!names.empty() && std::ranges::count(names, event.name) == 0) continue;
        std::string& line = told.emplace_back(event.name);
        for (const EventParameter& parameter : event.parameters)
            line += std::visit([](const auto& value) { return fmt::format(" {}", value); }, parameter.value);
    }
    return told;
}
