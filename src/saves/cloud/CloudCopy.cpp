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
    add(keys.DoubleKeys, [&](const std::string& key) { return prefs.GetString(key); });
    return copy;
}

void TakeCloudCopy(PrefsManager& prefs, const ApprovedKeys& keys, const CloudRecord& copy) {
    const PrefsManager::Batch together(prefs);
    const auto take = [&](const std::vector<std::string>& all, const char* type) {
        for (const std::string& key : all) {
            const auto value = copy.find(key);
            if (value != copy.end())
                prefs.PopulatePrefValues(key, type, value->second);
            else if (prefs.HasKey(key))
                prefs.DeleteKey(key);
        }
    };
    take(keys.IntKeys, "int");
    take(keys.StringKeys, "string");
    take(keys.DoubleKeys, "double");
    take(keys.FloatKeys, "float");
}
