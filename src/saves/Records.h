#pragma once
#include <boost/describe.hpp>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Read.h"
#include "engine/reactive/Reactive.h"

// Saved records: a class declares what it saves once with Boost.Describe, and SaveRecord and LoadRecord serialize and
// deserialize it as one JSON text under a key. Reactive members are {"value":3}, terms numbers, keys of a map texts.
//
// Records are read leniently, other than content: absent fields keep their values, and so does one of a wrong type,
// while the rest is read. Whatever wasn't understood is logged, and the text set aside.

class PrefsManager;

template <class T>
void SaveRecord(PrefsManager& prefs, std::string_view key, const T& record);

// False when there is none, or nothing of it can be read: the record is as it was.
template <class T>
bool LoadRecord(PrefsManager& prefs, std::string_view key, T& record);

// The same without the saves, as for texts from the remote table. Faults are only logged, under the given name.
template <class T>
std::string WriteRecord(const T& record);
template <class T>
bool ReadRecord(std::string_view name, std::string_view text, T& record);

struct RecordText {
    std::string text;
};
struct RecordFaults {
    std::vector<std::string> all;
    bool Add(const Place& at, std::string_view what); // false, for the reader to return
};

// Writing, and reading: false when it is nothing of the kind, with the fault told.
void WriteSaved(RecordText& to, bool value);
void WriteSaved(RecordText& to, int value);
void WriteSaved(RecordText& to, std::int64_t value);
void WriteSaved(RecordText& to, float value);
void WriteSaved(RecordText& to, double value);
void WriteSaved(RecordText& to, const std::string& value);
bool ReadSaved(const json::value& from, bool& out, RecordFaults&, const Place&);
bool ReadSaved(const json::value& from, int& out, RecordFaults&, const Place&);
bool ReadSaved(const json::value& from, std::int64_t& out, RecordFaults&, const Place&);
bool ReadSaved(const json::value& from, float& out, RecordFaults&, const Place&);
bool ReadSaved(const json::value& from, double& out, RecordFaults&, const Place&);
bool ReadSaved(const json::value& from, std::string& out, RecordFaults&, const Place&);

// The value inside {"value":3}; older records have {"Value":3}.
const json::value& InsideReactive(const json::value& from);

// A term is saved as its number, or as its name where it is the key of a map.
struct SavedTerm {
    const char* name;
    int value;
};
bool ReadSavedTerm(const json::value& from, const SavedTerm* terms, std::size_t count, int& out, RecordFaults&,
                   const Place&);
// clang-format 14 loses its way behind a `requires`.
// clang-format off
template <class T>
    requires std::is_enum_v<T>
void WriteSaved(RecordText& to, T value) {
    WriteSaved(to, static_cast<int>(value));
}
template <class T>
    requires std::is_enum_v<T>
bool ReadSaved(const json::value& from, T& out, RecordFaults& faults, const Place& at) {
    return [&]<class... D>(boost::mp11::mp_list<D...>) {
        static constexpr SavedTerm terms[] = {{D::name, static_cast<int>(D::value)}...};
        int value = 0;
        if (!ReadSavedTerm(from, terms, sizeof...(D), value, faults, at)) return false;
        out = static_cast<T>(value);
        return true;
    }(boost::mp11::mp_rename<boost::describe::describe_enumerators<T>, boost::mp11::mp_list>{});
}
// clang-format on

template <class T>
void WriteSaved(RecordText& to, const Reactive<T>& value) {
    to.text += "{\"value\":";
    WriteSaved(to, value.Get());
    to.text += '}';
}
template <class T>
bool ReadSaved(const json::value& from, Reactive<T>& out, RecordFaults& faults, const Place& at) {
    T value = out.Get();
    if (!ReadSaved(InsideReactive(from), value, faults, at)) return false;
    out.Set(std::move(value));
    return true;
}

template <class T>
void WriteSaved(RecordText& to, const std::shared_ptr<T>& value) {
    WriteSaved(to, *value);
}
template <class T>
bool ReadSaved(const json::value& from, std::shared_ptr<T>& out, RecordFaults& faults, const Place& at) {
    out = std::make_shared<T>();
    return ReadSaved(from, *out, faults, at);
}

template <class T>
void WriteSaved(RecordText& to, const std::vector<T>& list) {
    to.text += '[';
    for (std::size_t i = 0; i < list.size(); ++i) {
        if (i > 0) to.text += ',';
        WriteSaved(to, static_cast<const T&>(list[i]));
    }
    to.text += ']';
}
template <class T>
bool ReadSaved(const json::value& from, std::vector<T>& out, RecordFaults& faults, const Place& at) {
    const json::array* list = from.if_array();
    if (!list) return faults.Add(at, "needs a list");
    out.clear();
    for (std::size_t i = 0; i < list->size(); ++i) {
        T entry{};
        if (ReadSaved((*list)[i], entry, faults, Place{&at, {}, static_cast<int>(i)})) out.push_back(std::move(entry));
    }
    return true;
}

template <class Key>
std::string SavedKeyOf(const Key& key) {
    if constexpr (std::is_enum_v<Key>)
        return boost::describe::enum_to_string(key, "");
    else
        return key;
}
template <class Key, class T>
void WriteSaved(RecordText& to, const std::map<Key, T>& map) {
    to.text += '{';
    for (const auto& [key, value] : map) {
        if (to.text.back() != '{') to.text += ',';
        WriteSaved(to, SavedKeyOf(key));
        to.text += ':';
        WriteSaved(to, value);
    }
    to.text += '}';
}
template <class Key, class T>
bool ReadSaved(const json::value& from, std::map<Key, T>& out, RecordFaults& faults, const Place& at) {
    const json::object* map = from.if_object();
    if (!map) return faults.Add(at, "needs an object");
    out.clear();
    for (const auto& entry : *map) {
        const Place here{&at, entry.key()};
        Key key{};
        T value{};
        if (ReadSaved(json::value(entry.key()), key, faults, here) && ReadSaved(entry.value(), value, faults, here))
            out.insert_or_assign(std::move(key), std::move(value));
    }
    return true;
}

// One plain table a class, in the order in which the fields are declared.
struct SavedField {
    const char* name;
    void (*write)(RecordText& to, const void* record);
    bool (*read)(const json::value& from, void* record, RecordFaults&, const Place&);
};
void WriteSavedFields(RecordText& to, const SavedField* fields, std::size_t count, const void* record);
bool ReadSavedFields(const json::value& from, const SavedField* fields, std::size_t count, void* record, RecordFaults&,
                     const Place&);

template <class T, class Descriptor>
void WriteSavedField(RecordText& to, const void* record) {
    WriteSaved(to, static_cast<const T*>(record)->*Descriptor::pointer);
}
template <class T, class Descriptor>
bool ReadSavedField(const json::value& from, void* record, RecordFaults& faults, const Place& at) {
    return ReadSaved(from, static_cast<T*>(record)->*Descriptor::pointer, faults, at);
}

// How many members a plain struct has: as many as it can be made from.
struct AnyMember {
    template <class T>
    operator T() const; // never called
};
template <class T, std::size_t... I>
consteval std::size_t MembersOf(std::index_sequence<I...> = {}) {
    const auto any = [](std::size_t) { return AnyMember{}; };
    if constexpr (requires { T{any(I)..., AnyMember{}}; })
        return MembersOf<T>(std::make_index_sequence<sizeof...(I) + 1>{});
    else
        return sizeof...(I);
}
template <class T>
consteval std::size_t UnsavedOf() { // a record says how many members it doesn't save on purpose
    if constexpr (requires { T::Unsaved; })
        return T::Unsaved;
    else
        return 0;
}

template <class T, class Do>
auto WithSavedFields(Do run) {
    using namespace boost::describe;
    using All = describe_members<T, mod_any_access | mod_inherited>;
    if constexpr (std::is_aggregate_v<T> && boost::mp11::mp_empty<describe_bases<T, mod_any_access>>::value)
        static_assert(MembersOf<T>() == boost::mp11::mp_size<All>::value + UnsavedOf<T>(),
                      "a member of this record is missing in its BOOST_DESCRIBE_STRUCT: it would not be saved");
    return [&]<class... D>(boost::mp11::mp_list<D...>) {
        static constexpr SavedField fields[] = {{D::name, &WriteSavedField<T, D>, &ReadSavedField<T, D>}...};
        return run(fields, sizeof...(D));
    }(boost::mp11::mp_rename<All, boost::mp11::mp_list>{});
}
// clang-format 14 loses its way behind a `requires`.
// clang-format off
template <class T>
    requires(boost::describe::has_describe_members<T>::value && !std::is_enum_v<T>)
void WriteSaved(RecordText& to, const T& record) {
    WithSavedFields<T>(
        [&](const SavedField* fields, std::size_t count) { WriteSavedFields(to, fields, count, &record); });
}
template <class T>
    requires(boost::describe::has_describe_members<T>::value && !std::is_enum_v<T>)
bool ReadSaved(const json::value& from, T& record, RecordFaults& faults, const Place& at) {
    return WithSavedFields<T>([&](const SavedField* fields, std::size_t count) {
        return ReadSavedFields(from, fields, count, &record, faults, at);
    });
}
// clang-format on

using ReadRecordInto = bool (*)(const json::value& from, void* record, RecordFaults&, const Place&);
bool ReadRecordText(std::string_view name, std::string_view text, ReadRecordInto read, void* record,
                    PrefsManager* setAsideIn);
void SaveRecordText(PrefsManager& prefs, std::string_view key, std::string text);
bool LoadRecordText(PrefsManager& prefs, std::string_view key, ReadRecordInto read, void* record);

template <class T>
bool ReadRecordOf(const json::value& from, void* record, RecordFaults& faults, const Place& at) {
    return ReadSaved(from, *static_cast<T*>(record), faults, at);
}
template <class T>
std::string WriteRecord(const T& record) {
    RecordText to;
    WriteSaved(to, record);
    return std::move(to.text);
}
template <class T>
bool ReadRecord(std::string_view name, std::string_view text, T& record) {
    return ReadRecordText(name, text, &ReadRecordOf<T>, &record, nullptr);
}
template <class T>
void SaveRecord(PrefsManager& prefs, std::string_view key, const T& record) {
    SaveRecordText(prefs, key, WriteRecord(record));
}
template <class T>
bool LoadRecord(PrefsManager& prefs, std::string_view key, T& record) {
    return LoadRecordText(prefs, key, &ReadRecordOf<T>, &record);
}
