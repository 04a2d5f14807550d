#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "analytics/events/EventParameter.h"

// Keeps events within what the server takes. What is too long is cut, what is too much is left out; both are logged.
namespace EventDataCleaner {

inline constexpr std::size_t MaxNameLength = 40;
inline constexpr std::size_t MaxEventParameters = 25;
inline constexpr std::size_t MaxParameterNameLength = 40;
inline constexpr std::size_t MaxParameterValueLength = 100;
inline constexpr std::size_t MaxUserProperties = 26;
inline constexpr std::size_t MaxUserPropertyNameLength = 24;
inline constexpr std::size_t MaxUserPropertyValueLength = 36;

std::string PrepareName(std::string_view eventName);
void PrepareParameters(std::string_view eventName, EventParameters& parameters);

// Nothing when it has to be left out. The count is that of all properties with this one.
std::optional<EventParameter> PrepareUserProperty(std::string_view name, EventValue value,
                                                  std::size_t newPropertyCount);

} // namespace EventDataCleaner
