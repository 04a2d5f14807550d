#include "analytics/client/EventDataCleaner.h"

#include <algorithm>

#include "analytics/log/ConsoleLogger.h"
#include "analytics/wire/Utf16.h"

static constexpr ConsoleLogger Log("EventDataCleaner");

static bool IsBlank(std::string_view text) { return text.find_first_not_of(" \t\r\n") == text.npos; }

std::string EventDataCleaner::PrepareName(std::string_view eventName) {
    if (IsBlank(eventName)) {
        Log.LogError("Event name '{}' is empty.", eventName);
        return "EmptyName";
    }
    if (const std::size_t length = Utf16Length(eventName); length > MaxNameLength)
        Log.LogError("Event name '{}' exceeds max length: {} > {}. Will be trimmed.", eventName, length, MaxNameLength);
    return std::string(TrimLength(eventName, MaxNameLength));
}

static void Prepare(std::string_view eventName, EventParameter& parameter) {
    using namespace EventDataCleaner;
    if (const std::size_t length = Utf16Length(parameter.name); length > MaxParameterNameLength) {
        Log.LogError("Parameter '{}.{}' exceeds max length: {} > {}. Will be trimmed.", eventName, parameter.name,
                     length, MaxParameterNameLength);
        parameter.name = TrimLength(parameter.name, MaxParameterNameLength);
    }
    auto* text = std::get_if<std::string>(&parameter.value);
    if (const std::size_t length = text ? Utf16Length(*text) : 0; length > MaxParameterValueLength) {
        Log.LogError("Parameter value '{}.{}' exceeds max length: {} > {}. Will be trimmed.", eventName, parameter.name,
                     length, MaxParameterValueLength);
        *text = TrimLength(*text, MaxParameterValueLength);
    }
}

void EventDataCleaner::PrepareParameters(std::string_view eventName, EventParameters& parameters) {
    if (parameters.size() > MaxEventParameters) {
        Log.LogError("Event '{}' parameter count exceeds max: {} > {}. Removing redundant parameters", eventName,
                     parameters.size(), MaxEventParameters);
        parameters.resize(MaxEventParameters);
    }
    std::erase_if(parameters, [eventName](const EventParameter& parameter) {
        if (!IsBlank(parameter.name)) return false;
        Log.LogError("Ignoring empty parameter name in '{}' event.", eventName);
        return true;
    });
    for (EventParameter& parameter : parameters) Prepare(eventName, parameter);
}

std::optional<EventParameter> EventDataCleaner::PrepareUserProperty(std::string_view name, EventValue value,
                                                                    std::size_t newPropertyCount) {
    if (newPropertyCount > MaxUserProperties) {
        Log.LogError("Ignoring '{}'. User Property count exceeds max: {} > {}.", name, newPropertyCount,
                     MaxUserProperties);
        return {};
    }
    if (IsBlank(name)) {
        Log.LogError("Ignoring empty user property name.");
        return {};
    }
    if (const std::size_t length = Utf16Length(name); length > MaxUserPropertyNameLength) {
        Log.LogError("User Property '{}' exceeds max length {} > {}. Will be trimmed.", name, length,
                     MaxUserPropertyNameLength);
        name = TrimLength(name, MaxUserPropertyNameLength);
    }
    auto* text = std::get_if<std::string>(&value);
    if (const std::size_t length = text ? Utf16Length(*text) : 0; length > MaxUserPropertyValueLength) {
        Log.LogError("User Property value '{}' exceeds max length {} > {}. Will be trimmed.", name, length,
                     MaxUserPropertyValueLength);
        *text = TrimLength(*text, MaxUserPropertyValueLength);
    }
    return EventParameter{std::string(name), std::move(value)};
}
