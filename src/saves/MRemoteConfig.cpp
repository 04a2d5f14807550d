#include "saves/MRemoteConfig.h"

#include <spdlog/spdlog.h>

#include <algorithm>
#include <boost/json/serialize.hpp>

#include "core/script/Answers.h"
#include "engine/content/Templates.h"
#include "platform/remote/IRemoteConfigService.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

using namespace std::string_literals;

namespace {

struct RemoteKey {
    const char* key;
    RemoteValue value; // unless config/Remote.json says otherwise; its type is the key's
};

// The one spelled "emplоyee_speed" has a Cyrillic o, here as in the service.
const RemoteKey Keys[] = {
    {"ab_test", 0},
    {"use_cloud", false},
    {"use_new_formula", true},
    {"emplоyee_speed", 2.0},
    {"visitor_speed", 4.0},
    {"offline_earning_mul", 0.041},
    {"use_smart_queue", false},
    {"use_locale", false},
    {"use_no_connection", false},
    {"use_level_coefficients", false},
    {"use_easier_level_upgrade_balance_to_first", false},
    {"use_easier_level_upgrade_balance_to_other", false},
    {"use_short_level_upgrade_balance_to_second", false},
    {"level_balance_curve_coefficients", ""s},
    {"show_random_dialogues", false},
    {"start_windows_queue", ""s},
    {"use_meta", false},
    {"available_languages", ""s},
    {"use_tickets", false},
    {"use_new_balance", false},
    {"new_balance_modifiers", ""s},
    {"use_late_balance_fix", false},
    {"late_balance_fix_data", ""s},
    {"use_ftue_new_quests", false},
    {"use_candy_event_custom_settings", false},
};

struct Defaults {
    std::map<std::string, RemoteValue> values;
};

void Read(const json::value& value, RemoteValue& out, Reading& reading, const Place& at) {
    if (std::string* text = std::get_if<std::string>(&out); text && (value.is_object() || value.is_array()))
        *text = json::serialize(value); // a text that is JSON itself needn't be quoted
    else
        std::visit([&](auto& typed) { Read(value, typed, reading, at); }, out);
}

void Read(const json::value& value, Defaults& out, Reading& reading, const Place& at) {
    for (const auto& entry : ReadObject(value, at)) {
        const Place here{&at, entry.key()};
        const auto key =
            std::find_if(std::begin(Keys), std::end(Keys), [&](const RemoteKey& k) { return entry.key() == k.key; });
        if (key == std::end(Keys)) throw ContentError(here, "unknown key");
        Read(entry.value(), out.values.emplace(key->key, key->value).first->second, reading, here);
    }
}

} // namespace

void MRemoteConfig::Construct(PrefsManager& prefs, IRemoteConfigService& service, Templates& templates) {
    _prefs = &prefs;
    _service = &service;
    _templates = &templates;
}

void MRemoteConfig::BindDefault() {
    Defaults defaults;
    _templates->ReadInto(defaults, "config/Remote");
    for (const RemoteKey& key : Keys) {
        const auto builtIn = defaults.values.find(key.key);
        _data[key.key] = builtIn == defaults.values.end() ? key.value : builtIn->second;
    }
    ValuesChanged.Raise();

    _configLoaded.End();
    if (_service->IsActivated())
        UpdateConfig();
    else
        _configLoaded = _service->Activated.SubscribeOnce([this] { UpdateConfig(); });
}

void MRemoteConfig::UpdateConfig() {
    for (const RemoteKey& key : Keys) {
        std::string text = _service->GetText(key.key);
        if (text.empty()) continue;
        RemoteValue& value = _data[key.key];
        if (std::holds_alternative<bool>(value))
            value = _service->GetBoolean(key.key);
        else if (std::holds_alternative<int>(value))
            value = static_cast<int>(_service->GetInteger(key.key)); // its low 32 bits
        else if (std::holds_alternative<double>(value))
            value = _service->GetDouble(key.key);
        else
            value = std::move(text);
    }
    // the first group that a player gets is the one that counts
    if (!_prefs->HasKey(PrefKeys::AbTestNumber)) _prefs->SetInt(PrefKeys::AbTestNumber, GetIntValue("ab_test"));
    ConfigUpdated.Set(true);
    ValuesChanged.Raise();
}

template <class T>
T MRemoteConfig::Get(std::string_view key) const {
    const auto entry = _data.find(key);
    const T* value = entry == _data.end() ? nullptr : std::get_if<T>(&entry->second);
    if (!value) spdlog::error("Key not found! {}", key);
    return value ? *value : T{};
}
bool MRemoteConfig::GetBooleanValue(std::string_view key) const { return Get<bool>(key); }
int MRemoteConfig::GetIntValue(std::string_view key) const { return Get<int>(key); }
double MRemoteConfig::GetDoubleValue(std::string_view key) const { return Get<double>(key); }
std::string MRemoteConfig::GetStringValue(std::string_view key) const { return Get<std::string>(key); }

std::string MRemoteConfig::GetText(std::string_view key) const {
    const auto entry = _data.find(key);
    return entry == _data.end() ? ""
                                : std::visit([](const auto& value) { return Answers::Text(value); }, entry->second);
}

void MRemoteConfig::OverrideBooleanValue([[maybe_unused]] std::string_view key, [[maybe_unused]] bool value) {
#ifndef NDEBUG
    if (const auto entry = _data.find(key); entry != _data.end()) entry->second = value;
#endif
}
