#pragma once
#include <array>
#include <boost/core/demangle.hpp>
#include <boost/describe.hpp>
#include <boost/mp11/algorithm.hpp>
#include <boost/mp11/list.hpp>
#include <concepts>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/content/ContentCheck.h"
#include "engine/content/Json.h"
#include "engine/reactive/Failure.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Math.h"
#include "engine/scene/Ref.h"

// Reads content into settings. A class declares its settings once with Boost.Describe, under the names they have in the
// code, and this reader fills them; another type of setting is one more overload of Read. Content is read strictly: an
// unknown field, kind or term, or a reference to nothing, is an error that tells the place.

class Object;
class Templates;

// Where the reader is: a chain on the stack, turned into a path only when something is wrong.
struct Place {
    const Place* outer = nullptr;
    std::string_view field = {};
    int index = -1;
    std::string Path() const;
};

struct ContentError : std::runtime_error {
    ContentError(const Place& at, const std::string& what) : std::runtime_error(what), path(at.Path()) {}
    ContentError(std::string atPath, const std::string& what) : std::runtime_error(what), path(std::move(atPath)) {}
    std::string path;
};

// What is being read.
struct Reading {
    Templates* templates = nullptr;
    ContentCheck* check = nullptr;                      // none in the game
    Object* owner = nullptr;                            // the paths of references start here
    std::vector<std::function<void()>> references = {}; // resolved once every neighbour exists
    std::vector<ContentError> mistakes = {};            // found by the check

    // In the game the first mistake ends all reading; the check goes on with what comes after.
    template <class Do>
    void Try(const Do& read) {
        if (!check) return read();
        try {
            read();
        } catch (const ContentError& mistake) {
            mistakes.push_back(mistake);
        } catch (const FatalError& mistake) { // in another file
            check->Add(mistake.what());
        }
    }
};

template <class T>
std::string KindName() {
    const std::string name = boost::core::demangle(typeid(T).name());
    return name.substr(name.rfind(':') + 1);
}

// The kinds of a polymorphic entry, which names its own: {"kind": "Money", "_amount": 5}. They say so in their .cpp:
//
//     static const EntryKind<Reward, Money, Gems> kinds;
template <class Base>
using EntryMaker = std::unique_ptr<Base> (*)(const json::object& entry, Reading&, const Place& at);
template <class Base>
std::map<std::string, EntryMaker<Base>, std::less<>>& EntryKinds() {
    static std::map<std::string, EntryMaker<Base>, std::less<>> all; // complete before main
    return all;
}

void Read(const json::value& value, bool& out, Reading&, const Place& at);
void Read(const json::value& value, int& out, Reading&, const Place& at);
void Read(const json::value& value, std::int64_t& out, Reading&, const Place& at);
void Read(const json::value& value, float& out, Reading&, const Place& at);
void Read(const json::value& value, double& out, Reading&, const Place& at);
void Read(const json::value& value, std::string& out, Reading&, const Place& at);
void Read(const json::value& value, Vec2& out, Reading&, const Place& at); // [x, y], or one number for both
void Read(const json::value& value, Vec3& out, Reading&, const Place& at);
void Read(const json::value& value, Vec4& out, Reading&, const Place& at); // "#RRGGBB" and "#RRGGBBAA" are colours
void Read(const json::value& value, Quat& out, Reading&, const Place& at); // degrees round x, y, z

int ReadTerm(const json::value& value, const char* const* names, const int* values, std::size_t count, const Place& at);
const json::array& ReadList(const json::value& value, const Place& at);
const json::object& ReadObject(const json::value& value, const Place& at);

template <class T>
requires std::is_enum_v<T>
void Read(const json::value& value, T& out, Reading&, const Place& at) {
    [&]<class... D>(boost::mp11::mp_list<D...>) {
        static constexpr const char* names[] = {D::name...};
        static constexpr int values[] = {static_cast<int>(D::value)...};
        out = static_cast<T>(ReadTerm(value, names, values, sizeof...(D), at));
    }(boost::mp11::mp_rename<boost::describe::describe_enumerators<T>, boost::mp11::mp_list>{});
}

template <class T>
void Read(const json::value& value, Reactive<T>& out, Reading& reading, const Place& at) {
    T read{};
    Read(value, read, reading, at);
    out.Set(std::move(read));
}

template <class T>
void Read(const json::value& value, std::optional<T>& out, Reading& reading, const Place& at) {
    Read(value, out.emplace(), reading, at);
}

template <class T>
void Read(const json::value& value, std::vector<T>& out, Reading& reading, const Place& at) {
    const json::array& list = ReadList(value, at);
    out = std::vector<T>(list.size());
    for (std::size_t i = 0; i < list.size(); ++i) {
        if constexpr (std::is_same_v<T, bool>) {
            bool one = false;
            Read(list[i], one, reading, Place{&at, {}, static_cast<int>(i)});
            out[i] = one;
        } else {
            Read(list[i], out[i], reading, Place{&at, {}, static_cast<int>(i)});
        }
    }
}

template <class T, std::size_t N>
void Read(const json::value& value, std::array<T, N>& out, Reading& reading, const Place& at) {
    const json::array& list = ReadList(value, at);
    if (list.size() != N) throw ContentError(at, "needs " + std::to_string(N) + " entries");
    for (std::size_t i = 0; i < N; ++i) Read(list[i], out[i], reading, Place{&at, {}, static_cast<int>(i)});
}

// A list of names that templates can share as they share components, adding to it and taking away with null:
// { "Tweens": {}, "Navigation": {} }
template <class T>
struct NamedList : std::vector<T> {};

template <class T>
void Read(const json::value& value, NamedList<T>& out, Reading& reading, const Place& at) {
    out.clear();
    for (const auto& entry : ReadObject(value, at)) {
        const Place here{&at, entry.key()};
        T named{};
        Read(json::value(entry.key()), named, reading, here);
        if (entry.value().is_null()) continue;
        if (!ReadObject(entry.value(), here).empty()) throw ContentError(here, "has no settings");
        out.push_back(std::move(named));
    }
}

// Keys are texts or the terms of an enumeration.
template <class Key, class T>
void Read(const json::value& value, std::map<Key, T>& out, Reading& reading, const Place& at) {
    out.clear();
    for (const auto& field : ReadObject(value, at)) {
        const Place here{&at, field.key()};
        Key key{};
        Read(json::value(field.key()), key, reading, here);
        Read(field.value(), out[key], reading, here);
    }
}

template <class T>
T* FindNeighbour(Object* from, const std::string& path); // in Templates.h
template <class T>
const Object& ObjectOf(const T& neighbour);

// A reference is the neighbour's path: "../Queue" for an object, or for its component of the wanted kind.
template <class Reference, class T = std::remove_cvref_t<decltype(*std::declval<Reference>())>>
void ReadReference(const json::value& value, Reference& out, Reading& reading, const Place& at) {
    std::string path;
    Read(value, path, reading, at);
    reading.references.push_back([&out, path, owner = reading.owner, where = at.Path()] {
        out = FindNeighbour<T>(owner, path);
        if (!out) throw ContentError(where, "no " + KindName<T>() + " at '" + path + "'");
    });
}
template <class T>
void Read(const json::value& value, Ref<T>& out, Reading& reading, const Place& at) {
    ReadReference(value, out, reading, at);
    if (!reading.check) return;
    reading.references.push_back([&out, &check = *reading.check, owner = reading.owner, where = at.Path()] {
        if (out && check.WillForget(*owner, ObjectOf(*out)))
            throw ContentError(where, "the pool empties a Ref to a part of the same thing: use a pointer");
    });
}
// A part of the same thing from the pool, which empties every Ref to it once it is back there.
template <std::derived_from<Referable> T>
void Read(const json::value& value, T*& out, Reading& reading, const Place& at) {
    ReadReference(value, out, reading, at);
}

// One plain table a class; the loop over it is compiled once.
struct SettingField {
    const char* name;
    void (*read)(const json::value&, void* object, Reading&, const Place&);
};
void ReadFields(const SettingField* fields, std::size_t count, void* object, const json::object&, Reading&,
                const Place&, bool hasKind);

template <class T, class Descriptor>
void ReadSetting(const json::value& value, void* object, Reading& reading, const Place& at) {
    Read(value, static_cast<T*>(object)->*Descriptor::pointer, reading, at);
}

// A class can check what shows only when all its settings and neighbours are there:
//
//     void CheckSettings(const ContentCheck& check) const; // throws a ContentError, with the path from here
template <class T>
void CheckLater(const T& settings, Reading& reading, const Place& at) {
    reading.references.push_back([&settings, &check = *reading.check, path = at.Path()] {
        try {
            settings.CheckSettings(check);
        } catch (const ContentError& mistake) {
            throw ContentError(path + mistake.path, mistake.what());
        }
    });
}

template <class T>
void ReadSettings(const json::object& from, T& out, Reading& reading, const Place& at, bool hasKind = false) {
    using namespace boost::describe;
    if constexpr (has_describe_members<T>::value) {
        using All = describe_members<T, mod_any_access | mod_inherited>;
        [&]<class... D>(boost::mp11::mp_list<D...>) {
            static constexpr SettingField fields[] = {{D::name, &ReadSetting<T, D>}..., {nullptr, nullptr}};
            ReadFields(fields, sizeof...(D), &out, from, reading, at, hasKind);
        }(boost::mp11::mp_rename<All, boost::mp11::mp_list>{});
    } else {
        static constexpr SettingField none[] = {{nullptr, nullptr}};
        ReadFields(none, 0, &out, from, reading, at, hasKind);
    }
    if constexpr (requires { &T::CheckSettings; })
        if (reading.check) CheckLater(out, reading, at);
}

template <class T>
requires(boost::describe::has_describe_members<T>::value &&
         !std::is_enum_v<T>) void Read(const json::value& value, T& out, Reading& reading, const Place& at) {
    ReadSettings(ReadObject(value, at), out, reading, at);
}

template <class Base, class... Kind>
struct EntryKind {
    EntryKind() { (EntryKinds<Base>().emplace(KindName<Kind>(), &Make<Kind>), ...); }

private:
    template <class One>
    static std::unique_ptr<Base> Make(const json::object& entry, Reading& reading, const Place& at) {
        auto made = std::make_unique<One>();
        ReadSettings(entry, *made, reading, at, true);
        return made;
    }
};

template <class Base>
void Read(const json::value& value, std::unique_ptr<Base>& out, Reading& reading, const Place& at) {
    const json::object& entry = ReadObject(value, at);
    const json::value* kind = entry.if_contains("kind");
    if (!kind || !kind->is_string()) throw ContentError(at, "needs a kind");
    const auto found = EntryKinds<Base>().find(std::string_view(kind->get_string()));
    if (found == EntryKinds<Base>().end()) {
        std::string known;
        for (const auto& [name, make] : EntryKinds<Base>()) known += (known.empty() ? ": there is " : ", ") + name;
        throw ContentError(Place{&at, "kind"}, "unknown kind '" + std::string(kind->get_string()) + "'" + known);
    }
    out = found->second(entry, reading, at);
}
