#include "saves/PrefsManager.h"

#include <spdlog/spdlog.h>

#include <charconv>

#include "saves/InvariantNumbers.h"
#include "saves/Reach.h"

void PrefsManager::CheckKey(std::string_view key) const {
    if (!_approvedKeys.empty() && !_approvedKeys.contains(key))
        spdlog::error("Key missing from cloud data / PrefKeys: {}", key);
}

void PrefsManager::Set(std::string_view key, SaveStore::Value value) {
    if (key.empty() || BlockWriting) return;
    CheckKey(key);
    _store.Set(key, std::move(value));
}

void PrefsManager::SetWithNextWrite(std::string_view key, SaveStore::Value value) {
    if (key.empty() || BlockWriting) return;
    CheckKey(key);
    _store.SetWithNextWrite(key, std::move(value));
}

void PrefsManager::SetDouble(std::string_view key, double value) { Set(key, ToInvariantText(value)); }

double PrefsManager::GetDouble(std::string_view key, double defaultValue) const {
    return WithinReach(key, ParseInvariant(Get(key, std::string())).value_or(defaultValue));
}

bool PrefsManager::HasKey(std::string_view key) const {
    CheckKey(key);
    return _store.Find(key);
}

void PrefsManager::DeleteKey(std::string_view key) {
    CheckKey(key);
    _store.Delete(key);
}

void PrefsManager::PopulatePrefValues(std::string_view key, std::string_view type, const std::string& value) {
    if (auto read = ReadPrefValue(key, type, value)) _store.Set(key, std::move(*read));
}

std::optional<SaveStore::Value> PrefsManager::ReadPrefValue(std::string_view key, std::string_view type,
                                                            const std::string& value) {
    if (type == "int") {
        int whole = 0;
        const auto read = std::from_chars(value.data(), value.data() + value.size(), whole);
        if (read.ec == std::errc() && read.ptr == value.data() + value.size()) return WithinReach(key, whole);
    } else if (type == "float") {
        if (const auto number = ParseInvariant(value))
            return static_cast<float>(WithinReach(key, *number, double{Farthest<float>}));
    } else {
        return type == "double" || type == "string" ? std::optional<SaveStore::Value>(value) : std::nullopt;
    }
    throw std::invalid_argument("'" + value + "' is no " + std::string(type) + " for " + std::string(key));
}
