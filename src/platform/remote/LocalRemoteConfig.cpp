#include "platform/remote/LocalRemoteConfig.h"

#include <spdlog/spdlog.h>

#include <algorithm>
#include <array>
#include <boost/json/serialize.hpp>
#include <charconv>
#include <fstream>

#include "engine/content/Json.h"
#include "platform/OutsideServices.h"

namespace {

std::string TextOf(const json::value& value) {
    if (value.is_string()) return std::string(value.get_string());
    if (!value.is_double()) return json::serialize(value);
    char buffer[32]; // "60", where the JSON library writes "6E1"
    return {buffer, std::to_chars(buffer, buffer + sizeof buffer, value.get_double()).ptr};
}

} // namespace

Task<bool> LocalRemoteConfig::Fetch() {
    const ServiceAnswer answer = co_await _services.Call("remote");
    if (answer == ServiceAnswer::Failed) co_return false;
    try {
        _fetched = answer == ServiceAnswer::Empty ? Values() : ReadServer();
    } catch (const std::exception& failure) {
        spdlog::error("{} can't be read and changes nothing: {}", _file.string(), failure.what());
        co_return false;
    }
    co_return true;
}

Task<> LocalRemoteConfig::Activate() {
    if (co_await _services.Call("remote") != ServiceAnswer::Failed) _active = _fetched;
    _isActivated = true;
    Activated.Raise();
}

LocalRemoteConfig::Values LocalRemoteConfig::ReadServer() const {
    Values values;
    if (!std::filesystem::exists(_file)) return values;
    const json::value document = ParseContent(ReadFile(_file));
    for (const auto& entry : document.as_object()) values[entry.key()] = TextOf(entry.value());
    return values;
}

void LocalRemoteConfig::SetOnServer(const std::string& key, const std::string& value) {
    Values values = ReadServer();
    values[key] = value;
    json::object document;
    for (const auto& [name, text] : values) document[name] = text;
    std::filesystem::create_directories(_file.parent_path()); // the game may not have been there yet
    std::ofstream(_file) << json::serialize(document) << '\n';
}

std::string LocalRemoteConfig::GetText(std::string_view key) const {
    const auto value = _active.find(key);
    return value == _active.end() ? "" : value->second;
}
bool LocalRemoteConfig::GetBoolean(std::string_view key) const {
    static constexpr std::array<std::string_view, 6> yes = {"1", "true", "t", "yes", "y", "on"};
    std::string text = GetText(key);
    std::transform(text.begin(), text.end(), text.begin(),
                   [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    return std::find(yes.begin(), yes.end(), text) != yes.end();
}
