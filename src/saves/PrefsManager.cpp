#include "saves/PrefsManager.h"

#include <spdlog/spdlog.h>

#include <charconv>

#include "saves/InvariantNumbers.h"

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
    return ParseInvariant(Get(key, std::string())).value_or(defaultValue);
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
    const auto fail = [&] {
        throw std::invalid_argument("'" + value + "' is no " + std::string(type) + " for " + std::string(key));
    };
    if (type == "int") {
        int whole = 0;
        const auto read = std::from_chars(value.data(), value.data() + value.size(), whole);
        if (read.ec != std::errc() || read.ptr != value.data() + value.size()) fail();
        _store.Set(key, whole);
    } else if (type == "float") {
        const auto number = ParseInvariant(value);
        if (!number) fail();
        _store.Set(key, static_cast<float>(*number));
    } else if (type == "double" || type == "string") {
        _store.Set(key, value);
    }
}
