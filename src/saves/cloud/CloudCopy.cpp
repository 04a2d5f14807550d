/*
 * Turns the approved saves into texts by key, and such texts back into saves. A key that isn't
 * saved is left out of the copy, and TakeCloudCopy reads that gap as an order to delete it. Keys
 * outside the lists are neither sent nor touched. Checking and taking both go through ForEachKey,
 * so they read a key as the same type.
 */
#include "saves/cloud/CloudCopy.h"

#include "saves/InvariantNumbers.h"
#include "saves/PrefsManager.h"
#include "saves/cloud/ApprovedKeys.h"

CloudRecord MakeCloudCopy(const PrefsManager& prefs, const ApprovedKeys& keys) {
    CloudRecord copy;
    const auto add = [&](const std::vector<std::string>& all, const auto& textOf) {
        for (const std::string& key : all)
            if (prefs.HasKey(key)) copy[key] = textOf(key);
    };
    add(keys.IntKeys, [&](const std::string& key) { return std::to_string(prefs.GetInt(key)); });
    add(keys.FloatKeys, [&](const std::string& key) { return ToInvariantText(prefs.GetFloat(key)); });
    add(keys.StringKeys, [&](const std::string& key) { return prefs.GetString(key); });
    // Doubles are fetched as text, as strings are, so no digit is lost here; on the way back the
    // type "double" sets them apart.
    add(keys.DoubleKeys, [&](const std::string& key) { return prefs.GetString(key); });
    return copy;
}

// Tells of each key its type, and its value, if the copy has one.
static void ForEachKey(const ApprovedKeys& keys, const CloudRecord& copy, const auto& tell) {
    const auto all = [&](const std::vector<std::string>& ofType, const char* type) {
        for (const std::string& key : ofType) {
            const auto value = copy.find(key);
            // The pointer leads into the copy and holds no longer than that does.
            tell(key, type, value == copy.end() ? nullptr : &value->second);
        }
    };
    all(keys.IntKeys, "int");
    all(keys.StringKeys, "string");
    all(keys.DoubleKeys, "double");
    all(keys.FloatKeys, "float");
}

void CheckCloudCopy(const ApprovedKeys& keys, const CloudRecord& copy) {
    ForEachKey(keys, copy, [](const std::string& key, const char* type, const std::string* value) {
        // The value that is read is dropped: what counts is whether reading it throws. A missing
        // key passes.
        if (value) PrefsManager::ReadPrefValue(key, type, *value);
    });
}

void TakeCloudCopy(PrefsManager& prefs, const ApprovedKeys& keys, const CloudRecord& copy) {
    // Spans the whole loop: otherwise a value that throws halfway would leave new saves mixed with
    // old ones.
    const PrefsManager::Batch together(prefs);
    ForEachKey(keys, copy, [&prefs](const std::string& key, const char* type, const std::string* value) {
        if (value)
            prefs.PopulatePrefValues(key, type, *value);
        else if (prefs.HasKey(key))
            prefs.DeleteKey(key);
    });
}
