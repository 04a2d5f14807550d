/*
 * Keeps the table of remote values: the built-in ones first, then whatever the service sends that
 * passes the checks. The declared keys give each entry its type, and the content document must
 * hold a value for every one of them. BindDefault fills the table and a second copy, then
 * UpdateConfig runs at once or when the service is activated and lets Take judge each text. The
 * getters read the current table, while the copy stays as it was bound, for records whose fetched
 * text turns out wrong.
 */
#include "config/remote/MRemoteConfig.h"

#include <spdlog/spdlog.h>

#include <algorithm>
#include <boost/algorithm/string/case_conv.hpp>
#include <boost/describe/class.hpp>
#include <boost/json/serialize.hpp>
#include <cmath>
#include <set>

#include "config/remote/BuiltInRemote.h"
#include "config/remote/EmptyListCounts.h"
#include "config/remote/RemoteKeys.h"
#include "core/script/Answers.h"
#include "engine/content/ContentKind.h"
#include "engine/content/Templates.h"
#include "platform/remote/IRemoteConfigService.h"
#include "saves/InvariantNumbers.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

static const AnswerOf<MRemoteConfig> remoteAnswer("remote", &MRemoteConfig::GetText);

using namespace std::string_literals;

namespace {

constexpr const char* CalendarKey = "calendar_config";
constexpr const char* SecondCalendar = "_calendarConfig1"; // chosen in the developer menu

struct Range {
    double value = 0, least = 0, most = RemoteEntry{}.most;
};
BOOST_DESCRIBE_STRUCT(Range, (), (value, least, most))

void Read(const json::value& value, RemoteEntry& out, Reading& reading, const Place& at) {
    if (std::string* text = std::get_if<std::string>(&out.value); text && value.is_structured()) {
        *text = json::serialize(value); // a text that is JSON itself needn't be quoted
    } else if (const json::object* fields = std::holds_alternative<bool>(out.value) ? nullptr : value.if_object()) {
        // A number may be written as an object that also sets its bounds; the inner value is then
        // read by the same function, into the type that the entry already holds.
        Range range;
        Read(value, range, reading, at);
        out.least = range.least;
        out.most = range.most;
        Read(fields->at("value"), out, reading, Place{&at, "value"});
    } else {
        std::visit([&](auto& typed) { Read(value, typed, reading, at); }, out.value);
    }
}

struct Table {
    std::map<std::string, RemoteEntry, std::less<>> entries;
    std::string secondCalendar;
};

void Read(const json::value& value, Table& out, Reading& reading, const Place& at) {
    // Puts a value of the declared type into each entry before the document is read, since Read
    // goes by the type that it finds there.
    for (const auto& [key, type] : DeclaredRemoteKeys()) out.entries[key].value = type;
    for (const auto& field : ReadObject(value, at)) {
        const Place here{&at, field.key()};
        if (field.key() == SecondCalendar) {
            RemoteEntry calendar{std::string()};
            Read(field.value(), calendar, reading, here);
            out.secondCalendar = std::get<std::string>(calendar.value);
            continue;
        }
        const auto entry = out.entries.find(field.key());
        if (entry == out.entries.end()) throw ContentError(here, "unknown key");
        Read(field.value(), entry->second, reading, here);
    }
    const auto require = [&](const std::string& key) {
        if (!value.get_object().contains(key)) throw ContentError(at, "no value for '" + key + "'");
    };
    // A declared key without a field would otherwise pass unnoticed with false, 0 or an empty
    // text.
    for (const auto& [key, entry] : out.entries) require(key);
    require(SecondCalendar);
}

static const DocumentKind remoteKind("config/Remote", &ReadAs<Table>);

// What the service reads as no may also be a damaged text.
bool SaysNo(const std::string& text) {
    static const std::set<std::string> no{"0", "false", "f", "no", "n", "off"};
    return no.contains(boost::to_lower_copy(text));
}

// What is left of a text that went missing on the way to the service.
bool IsLost(const std::string& key, const std::string& text) {
    return text == "null" || text == "{}" || (text == "[]" && std::ranges::count(EmptyListCounts::Keys(), key) == 0);
}

} // namespace

void MRemoteConfig::BindDefault() {
    Table table;
    _needs->templates.ReadInto(table, "config/Remote");
    _data = std::move(table.entries);
    if (_needs->prefsManager.GetInt(PrefKeys::UseCalendarV1Config) == 1)
        _data[CalendarKey].value = table.secondCalendar;
    // Copied after the calendar was chosen, so that the fallback holds the chosen one too.
    _builtIn = _data;
    ValuesChanged.Raise();

    _configLoaded.End();
    if (_needs->iRemoteConfigService.IsActivated())
        UpdateConfig();
    else
        _configLoaded = _needs->iRemoteConfigService.Activated.SubscribeOnce([this] { UpdateConfig(); });
}

// Reads the document anew, so neither fetched values nor the calendar choice show. The key must be
// a declared one of type text, as the lookup is used unchecked.
std::string BuiltInRemoteText(Templates& templates, std::string_view key) {
    Table table;
    templates.ReadInto(table, "config/Remote");
    return std::get<std::string>(table.entries.find(key)->second.value);
}

void MRemoteConfig::UpdateConfig() {
    // An empty text counts as nothing sent and leaves the entry alone.
    for (auto& [key, entry] : _data)
        if (const std::string text = _needs->iRemoteConfigService.GetText(key); !text.empty()) Take(key, text, entry);
    // the first group that a player gets is the one that counts
    if (!_needs->prefsManager.HasKey(PrefKeys::AbTestNumber))
        _needs->prefsManager.SetInt(PrefKeys::AbTestNumber, GetIntValue(RemoteKeys::AbTest));
    ConfigUpdated.Set(true);
    ValuesChanged.Raise();
}

// Puts the text into the entry if it fits the entry's type; otherwise logs it and leaves the entry
// untouched.
void MRemoteConfig::Take(const std::string& key, const std::string& text, RemoteEntry& entry) const {
    const auto refuse = [&] {
        spdlog::error("The remote value '{}' of {} can't be meant: it stays {}", text, key, GetText(key));
    };
    if (std::holds_alternative<std::string>(entry.value))
        return IsLost(key, text) ? refuse() : void(entry.value = text);
    if (std::holds_alternative<bool>(entry.value)) {
        // True is taken as it is; false counts only if the text itself says no, so a 'maybe' that
        // is read as false is refused.
        const bool isOn = _needs->iRemoteConfigService.GetBoolean(key);
        return isOn || SaysNo(text) ? void(entry.value = isOn) : refuse();
    }

    const bool isWhole = std::holds_alternative<int>(entry.value);
    std::optional<double> number = ParseInvariant(text);
    static constexpr double Longest = 1e15;
    // Cuts the fraction and wraps before the range check: 7.9 becomes 7, 4294967297 becomes 1. The
    // limit keeps the conversion to 64 bits defined.
    if (isWhole && number && std::abs(*number) < Longest)
        number = static_cast<int>(static_cast<std::int64_t>(*number)); // its low 32 bits
    // Written so that NaN, which fails both comparisons, is refused.
    if (!number || !(*number >= entry.least && *number <= entry.most)) return refuse();
    if (isWhole)
        entry.value = static_cast<int>(*number);
    else
        entry.value = *number;
}

template <class T>
T MRemoteConfig::Get(std::string_view key) const {
    const auto entry = _data.find(key);
    // A key of another type is treated like an unknown one: get_if gives null for it.
    const T* value = entry == _data.end() ? nullptr : std::get_if<T>(&entry->second.value);
    if (!value) spdlog::error("Key not found! {}", key);
    return value ? *value : T{};
}
bool MRemoteConfig::GetBooleanValue(const RemoteKey<bool>& key) const { return Get<bool>(key); }
int MRemoteConfig::GetIntValue(const RemoteKey<int>& key) const { return Get<int>(key); }
double MRemoteConfig::GetDoubleValue(const RemoteKey<double>& key) const { return Get<double>(key); }
std::string MRemoteConfig::GetStringValue(const RemoteKey<std::string>& key) const { return Get<std::string>(key); }

std::string MRemoteConfig::GetText(std::string_view key) const {
    const auto entry = _data.find(key);
    return entry == _data.end()
               ? ""
               : std::visit([](const auto& value) { return Answers::Text(value); }, entry->second.value);
}

void MRemoteConfig::LogFault(std::string_view key, const std::string& fault) const {
    spdlog::error("the remote value {} is wrong, the built-in one counts: {}", key, fault);
}

// Only the current table changes; the built-in copy stays, no signal is raised, and an unknown key
// is ignored without a log.
void MRemoteConfig::OverrideBooleanValue(const RemoteKey<bool>& key, bool value) {
    if (const auto entry = _data.find(std::string_view(key)); entry != _data.end()) entry->second.value = value;
}
