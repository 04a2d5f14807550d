#include "saves/RecordList.h"

#include <spdlog/spdlog.h>

#include <boost/json/parse.hpp>

#include "saves/PrefsManager.h"

// Of a text that is known to be a list.
static std::vector<std::string> EntriesOf(std::string_view list) {
    std::vector<std::string> entries;
    std::string entry;
    int depth = 0;
    bool isQuoted = false, isEscaped = false;
    const auto finish = [&] {
        if (entry.find_first_not_of(" \t\r\n") != entry.npos) entries.push_back(std::exchange(entry, {}));
    };
    for (const char c : list) {
        if (!isQuoted && (c == '[' || c == '{') && ++depth == 1) continue;
        if (!isQuoted && (c == ']' || c == '}') && --depth == 0) break;
        if (!isQuoted && c == ',' && depth == 1) {
            finish();
            continue;
        }
        if (c == '"' && !isEscaped) isQuoted = !isQuoted;
        isEscaped = c == '\\' && !isEscaped;
        entry += c;
    }
    finish();
    return entries;
}

std::vector<std::string> LoadEntries(PrefsManager& prefs, std::string_view key) {
    const std::string text = prefs.GetString(key);
    if (text.empty()) return {};
    boost::json::error_code error;
    if (boost::json::parse(text, error).is_array()) return EntriesOf(text);
    spdlog::error("{} is not readable and left out: {}", key, error ? error.message() : "it is no list");
    prefs.SetAside(key, text);
    return {};
}

void SaveEntries(PrefsManager& prefs, std::string_view key, const std::vector<std::string>& entries) {
    std::string list = "[";
    for (const std::string& entry : entries) list.append(list.size() > 1 ? "," : "").append(entry);
    prefs.SetString(key, list + "]");
}
