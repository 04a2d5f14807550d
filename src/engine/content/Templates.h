#pragma once
#include <algorithm>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/content/Kinds.h"
#include "engine/content/Read.h"
#include "engine/scene/Object.h"

template <class T>
T* FindNeighbour(Object* from, const std::string& path) {
    Object* object = from ? from->FindPath(path) : nullptr;
    if constexpr (std::is_same_v<T, Object>)
        return object;
    else
        return object ? object->template Find<T>() : nullptr;
}

template <class T>
const Object& ObjectOf(const T& neighbour) {
    if constexpr (std::is_same_v<T, Object>)
        return neighbour;
    else
        return neighbour.Owner();
}

// A prefab: describes an object with all below it. Its address is its identity.
struct Template {
    std::string name;
    json::object description;
};

// A setting that names a template whose object has the wanted component: "effects/Coin".
template <class T>
struct TemplateOf {
    const Template* it = nullptr;
    explicit operator bool() const { return it; }
    bool operator==(const TemplateOf&) const = default;
};

// Loads templates (prefabs) and all else in assets/, the resources. A mistake is a FatalError that tells file, line and
// path: "assets/buildings/Bar.json:12: /components/Bar/_seats: needs a whole number".
//
// A template lists components and children by name (or as "childrenFrom" their folder), and the template it builds on:
//
//     { "base": "buildings/Building", "position": [0, 0, 4], "components": { "Bar": { "_seats": 4 } },
//       "children": { "Flag": { "base": "props/Flag", "rotation": [0, 90, 0] } } }
//
// A component or child that is null isn't made. So a template takes away what the one it builds on has, or keeps a
// place for what others put there: the order is that in which names first appear.
class Templates {
public:
    ContentCheck* check = nullptr; // while there is one, it gets the mistakes

    Templates(std::filesystem::path folder, const Kinds& kinds) : _folder(std::move(folder)), _kinds(kinds) {}

    const Template& Get(const std::string& name);
    bool Exists(const std::string& name) const {
        return _documents.contains(name) || std::filesystem::exists(FileOf(name));
    }
    void Release(const std::string& folder); // forgets what was read there; nobody may hold one of its templates

    // Inactive until the caller activates it, so that it can be set up first.
    Object& Instantiate(const Template& from, Object& parent);
    Object& Instantiate(const std::string& name, Object& parent) { return Instantiate(Get(name), parent); }
    template <class T>
    T& Instantiate(TemplateOf<T> from, Object& parent) {
        if (!from.it) throw FatalError("'" + parent.name + "' was given no template for a " + KindName<T>());
        if (T* made = Instantiate(*from.it, parent).template Find<T>()) return *made;
        throw FatalError(FileOf(from.it->name).string() + ": has no " + KindName<T>());
    }

    template <class T>
    bool HasComponent(const Template& which) const {
        if (std::is_same_v<T, Object>) return true;
        const json::value* components = which.description.if_contains("components");
        if (!components || !components->is_object()) return false;
        return std::ranges::any_of(components->get_object(), [&](const auto& component) {
            return !component.value().is_null() &&
                   dynamic_cast<T*>(_kinds.Sample(std::string(component.key())).get()) != nullptr;
        });
    }

    // Settings that are no object: a configuration, a table.
    template <class T>
    void ReadInto(T& settings, const std::string& name) {
        const json::value& value = Document(name);
        Explained(name, [&](Reading& reading) { Read(value, settings, reading, Place{}); });
    }

    std::filesystem::path FileOf(const std::string& name) const { return _folder / (name + ".json"); }
    std::string PlaceOf(const std::string& name, const std::string& path) const; // "assets/config/Perks.json:12"
    const std::filesystem::path& Folder() const { return _folder; }
    std::vector<std::string> NamesIn(const std::string& folder) const; // of all documents, deep, in order

private:
    const json::value& Document(const std::string& name);
    void ResolveBases(json::object& description, const std::string& path);
    void Build(Object& object, const json::object& description, Reading& reading, const Place& at);
    void BuildPart(Object& object, std::string_view part, const json::value& value, Reading& reading, const Place& at);
    void Explained(const std::string& name, const std::function<void(Reading&)>& read);

    std::filesystem::path _folder;
    const Kinds& _kinds;
    std::map<std::string, json::value> _documents; // as they stand in their files
    std::map<std::string, std::unique_ptr<Template>> _templates;
    std::vector<std::string> _beingRead;
};

template <class T>
void Read(const json::value& value, TemplateOf<T>& out, Reading& reading, const Place& at) {
    std::string name;
    Read(value, name, reading, at);
    if (!reading.templates->Exists(name)) throw ContentError(at, "no template '" + name + "'");
    out.it = &reading.templates->Get(name);
    if (reading.check && !reading.templates->HasComponent<T>(*out.it))
        throw ContentError(at, "'" + name + "' has no " + KindName<T>());
}
