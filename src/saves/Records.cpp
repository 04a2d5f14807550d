#include "saves/Records.h"

#include <spdlog/spdlog.h>

#include <algorithm>
#include <boost/json/parse.hpp>
#include <boost/json/serialize.hpp>
#include <cmath>
#include <limits>

#include "saves/InvariantNumbers.h"
#include "saves/PrefsManager.h"
#include "saves/Reach.h"

namespace {

// JSON knows no infinite number.
template <class Number>
std::string ToJsonText(Number number) {
    if (std::isnan(number)) return "0";
    constexpr Number most = std::numeric_limits<Number>::max();
    return ToInvariantText(std::clamp(number, -most, most));
}

template <class Number>
bool ReadNumber(const json::value& from, Number& out, RecordFaults& faults, const Place& at) {
    json::error_code error;
    const Number number = from.to_number<Number>(error);
    if (error) return faults.Add(at, std::is_integral_v<Number> ? "needs a whole number" : "needs a number");
    out = number;
    return true;
}

template <class Number>
bool ReadReachable(const json::value& from, Number& out, RecordFaults& faults, const Place& at) {
    std::conditional_t<std::is_integral_v<Number>, int, double> number = 0;
    if (!ReadNumber(from, number, faults, at)) return false;
    const bool isCut = CutToReach(number, decltype(number){Farthest<Number>});
    out = static_cast<Number>(number);
    if (isCut) faults.Add(at, "is cut to " + WriteRecord(out));
    return true;
}

} // namespace

bool RecordFaults::Add(const Place& at, std::string_view what) {
    all.push_back(at.Path() + " " + std::string(what));
    return false;
}

void WriteSaved(RecordText& to, bool value) { to.text += value ? "true" : "false"; }
void WriteSaved(RecordText& to, int value) { to.text += std::to_string(value); }
void WriteSaved(RecordText& to, std::int64_t value) { to.text += std::to_string(value); }
void WriteSaved(RecordText& to, float value) { to.text += ToJsonText(value); }
void WriteSaved(RecordText& to, double value) { to.text += ToJsonText(value); }
void WriteSaved(RecordText& to, const std::string& value) { to.text += json::serialize(json::string_view(value)); }

bool ReadSaved(const json::value& from, bool& out, RecordFaults& faults, const Place& at) {
    if (!from.is_bool()) return faults.Add(at, "needs true or false");
    out = from.get_bool();
    return true;
}
bool ReadSaved(const json::value& from, int& out, RecordFaults& faults, const Place& at) {
    return ReadReachable(from, out, faults, at);
}
bool ReadSaved(const json::value& from, std::int64_t& out, RecordFaults& faults, const Place& at) {
    return ReadNumber(from, out, faults, at);
}
bool ReadSaved(const json::value& from, float& out, RecordFaults& faults, const Place& at) {
    return ReadReachable(from, out, faults, at);
}
bool ReadSaved(const json::value& from, double& out, RecordFaults& faults, const Place& at) {
    return ReadReachable(from, out, faults, at);
}
bool ReadSaved(const json::value& from, std::string& out, RecordFaults& faults, const Place& at) {
    if (!from.is_string()) return faults.Add(at, "needs a text");
    out = from.get_string();
    return true;
}

const json::value& InsideReactive(const json::value& from) {
    if (const json::object* object = from.if_object())
        for (const char* name : {"value", "Value"})
            if (const json::value* inside = object->if_contains(name)) return *inside;
    return from;
}

bool ReadSavedTerm(const json::value& from, const SavedTerm* terms, std::size_t count, int& out, RecordFaults& faults,
                   const Place& at) {
    json::error_code noNumber;
    const int number = from.to_number<int>(noNumber);
    const SavedTerm* const end = terms + count;
    const SavedTerm* const term = std::find_if(terms, end, [&](const SavedTerm& t) {
        return from.is_string() ? from.get_string() == t.name : !noNumber && number == t.value;
    });
    if (term == end) return faults.Add(at, "has no known term");
    out = term->value;
    return true;
}

void WriteSavedFields(RecordText& to, const SavedField* fields, std::size_t count, const void* record) {
    to.text += '{';
    for (std::size_t i = 0; i < count; ++i) {
        to.text.append(i > 0 ? ",\"" : "\"").append(fields[i].name).append("\":");
        fields[i].write(to, record);
    }
    to.text += '}';
}

bool ReadSavedFields(const json::value& from, const SavedField* fields, std::size_t count, void* record,
                     RecordFaults& faults, const Place& at) {
    const json::object* object = from.if_object();
    if (!object) return faults.Add(at, "needs an object");
    for (const auto& entry : *object) {
        const Place here{&at, entry.key()};
        const SavedField* const end = fields + count;
        const SavedField* field = std::find_if(fields, end, [&](const SavedField& f) { return entry.key() == f.name; });
        if (field == end)
            faults.Add(here, "is unknown");
        else if (!entry.value().is_null())
            field->read(entry.value(), record, faults, here);
    }
    return true;
}

bool ReadRecordText(std::string_view name, std::string_view text, ReadRecordInto read, void* record,
                    PrefsManager* setAsideIn) {
    RecordFaults faults;
    json::error_code error;
    const json::value value = json::parse(text, error);
    const bool isRead =
        error ? faults.Add(Place{}, "is no JSON: " + error.message()) : read(value, record, faults, Place{});
    if (faults.all.empty()) return true;
    std::string list;
    for (const std::string& fault : faults.all) list += (list.empty() ? "" : ", ") + fault;
    spdlog::error("{} is {}: {}", name, isRead ? "read without what is wrong in it" : "not readable and left out",
                  list);
    if (setAsideIn) setAsideIn->SetAside(name, std::string(text));
    return isRead;
}

void SaveRecordText(PrefsManager& prefs, std::string_view key, std::string text) {
    prefs.SetString(key, std::move(text));
}
bool LoadRecordText(PrefsManager& prefs, std::string_view key, ReadRecordInto read, void* record) {
    return prefs.HasKey(key) && ReadRecordText(key, prefs.GetString(key), read, record, &prefs);
}
