#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "saves/SaveStore.h"

// The one door through which the game reads and writes what it keeps between runs. Each feature owns its keys (see
// PrefKeys), always with one type. A write is on disk when the call returns; what belongs together goes into a Batch.
class PrefsManager {
public:
    explicit PrefsManager(SaveStore& store) : _store(store) {}

    bool BlockWriting = false; // drops every set, while a copy from the cloud takes the place of the saves

    void SetInt(std::string_view key, int value) { Set(key, value); }
    void SetFloat(std::string_view key, float value) { Set(key, value); }
    void SetString(std::string_view key, std::string value) { Set(key, std::move(value)); }
    void SetDouble(std::string_view key, double value); // kept as text

    // On disk with whatever is written next, in play within a second: for what changes often and may be a little old.
    void SetFloatWithNextWrite(std::string_view key, float value) { SetWithNextWrite(key, value); }
    void SetStringWithNextWrite(std::string_view key, std::string value) { SetWithNextWrite(key, std::move(value)); }

    int GetInt(std::string_view key, int defaultValue = 0) const { return Get(key, defaultValue); }
    float GetFloat(std::string_view key, float defaultValue = 0) const { return Get(key, defaultValue); }
    std::string GetString(std::string_view key, std::string defaultValue = "") const { return Get(key, defaultValue); }
    double GetDouble(std::string_view key, double defaultValue = 0) const;

    bool HasKey(std::string_view key) const;
    void DeleteKey(std::string_view key); // also while writing is blocked

    // Each access to another key is logged, and goes on all the same. With an empty list nothing is.
    void SetApprovedKeys(const std::vector<std::string>& keys) { _approvedKeys = {keys.begin(), keys.end()}; }

    // One value of a cloud copy; the type is "int", "float", "double" or "string". Works while writing is blocked and
    // throws when the text is no such value. Put a whole copy into one Batch.
    void PopulatePrefValues(std::string_view key, std::string_view type, const std::string& value);
    static std::optional<SaveStore::Value> ReadPrefValue(std::string_view key, std::string_view type,
                                                         const std::string& value); // none of an unknown type

    class Batch : public SaveStore::Batch {
    public:
        explicit Batch(PrefsManager& prefs) : SaveStore::Batch(prefs._store) {}
    };

    // Keeps a text that couldn't be read whole beside the saves.
    void SetAside(std::string_view key, std::string text) { _store.SetAside(key, std::move(text)); }

private:
    void CheckKey(std::string_view key) const;
    void Set(std::string_view key, SaveStore::Value value);
    void SetWithNextWrite(std::string_view key, SaveStore::Value value);
    template <class T>
    T Get(std::string_view key, const T& defaultValue) const {
        CheckKey(key);
        const T* value = _store.Find<T>(key);
        return value ? *value : defaultValue;
    }

    struct HashOfText : std::hash<std::string_view> {
        using is_transparent = void; // finds a key without copying it
    };
    SaveStore& _store;
    std::unordered_set<std::string, HashOfText, std::equal_to<>> _approvedKeys;
};
