#include "engine/content/Templates.h"

#include <algorithm>

const json::value& Templates::Document(const std::string& name) {
    if (const auto it = _documents.find(name); it != _documents.end()) return it->second;
    if (!Exists(name)) throw FatalError(FileOf(name).string() + ": is missing");
    try {
        return _documents[name] = ParseContent(ReadFile(FileOf(name)));
    } catch (const JsonError& error) {
        throw FatalError(FileOf(name).string() + ":" + std::to_string(error.line) + ": " + error.what());
    }
}

const Template& Templates::Get(const std::string& name) {
    if (const auto it = _templates.find(name); it != _templates.end()) return *it->second;
    if (std::find(_beingRead.begin(), _beingRead.end(), name) != _beingRead.end())
        throw FatalError(FileOf(name).string() + ": builds on itself");
    _beingRead.push_back(name);
    struct Done {
        std::vector<std::string>& names;
        ~Done() { names.pop_back(); }
    } const done{_beingRead};
    auto made = std::make_unique<Template>();
    made->name = name;
    try {
        made->description = ReadObject(Document(name), Place{});
        ResolveBases(made->description, "");
    } catch (const ContentError& mistake) {
        throw FatalError(PlaceOf(name, mistake.path) + ": " + mistake.path + ": " + mistake.what());
    }
    return *(_templates[name] = std::move(made));
}

void Templates::Release(const std::string& folder) {
    const auto isThere = [&](const auto& entry) { return entry.first.starts_with(folder + '/'); };
    std::erase_if(_templates, isThere);
    std::erase_if(_documents, isThere);
}

static std::string LastOf(const std::string& name) { return name.substr(name.rfind('/') + 1); }

// Children that others bring: each template in the folder is one of them, by the name of its file.
static void GatherChildren(const Templates& templates, json::object& description, const std::string& path) {
    const json::value* folder = description.if_contains("childrenFrom");
    if (!folder) return;
    if (!folder->is_string()) throw ContentError(path + "/childrenFrom", "needs a folder");
    json::object all;
    for (const std::string& name : templates.NamesIn(std::string(folder->get_string())))
        all[LastOf(name)] = json::object{{"base", name}};
    description.erase("childrenFrom");
    if (const json::value* own = description.if_contains("children")) MergeOver(all, ReadObject(*own, Place{}));
    description["children"] = std::move(all);
}

void Templates::ResolveBases(json::object& description, const std::string& path) {
    GatherChildren(*this, description, path);
    if (json::value* children = description.if_contains("children"); children && children->is_object())
        for (auto& child : children->get_object())
            if (child.value().is_object())
                ResolveBases(child.value().get_object(), path + "/children/" + std::string(child.key()));
    const json::value* base = description.if_contains("base");
    if (!base) return;
    if (!base->is_string() || !Exists(std::string(base->get_string())))
        throw ContentError(path + "/base", "no such template");
    json::object merged = Get(std::string(base->get_string())).description;
    description.erase("base");
    MergeOver(merged, description);
    description = std::move(merged);
}

Object& Templates::Instantiate(const Template& from, Object& parent) {
    Object& made = parent.AddChild(LastOf(from.name), false);
    try {
        Explained(from.name, [&](Reading& reading) { Build(made, from.description, reading, Place{}); });
    } catch (...) {
        made.Destroy(); // nothing half-built stays
        throw;
    }
    return made;
}

void Templates::Build(Object& object, const json::object& description, Reading& reading, const Place& at) {
    for (const auto& part : description)
        reading.Try([&] { BuildPart(object, part.key(), part.value(), reading, Place{&at, part.key()}); });
}

void Templates::BuildPart(Object& object, std::string_view part, const json::value& value, Reading& reading,
                          const Place& at) {
    if (part == "position") {
        Vec3 position(0);
        Read(value, position, reading, at);
        object.SetLocalPosition(position);
    } else if (part == "rotation") {
        Quat rotation(1, 0, 0, 0);
        Read(value, rotation, reading, at);
        object.SetLocalRotation(rotation);
    } else if (part == "scale") {
        Vec3 scale(1);
        Read(value, scale, reading, at);
        object.SetLocalScale(scale);
    } else if (part == "active") {
        bool active = true; // the root waits for whoever asked for it
        Read(value, active, reading, at);
        if (at.outer->outer) object.SetActive(active);
    } else if (part == "components") {
        for (const auto& component : ReadObject(value, at)) {
            const Place its{&at, component.key()};
            reading.Try([&] {
                const Kinds::Maker* make = _kinds.Find(std::string(component.key()));
                if (!make)
                    throw ContentError(its,
                                       "unknown kind '" + std::string(component.key()) + "': no ContentKind names it");
                if (component.value().is_null()) return;
                reading.owner = &object;
                (*make)(object, component.value(), reading, its);
            });
        }
    } else if (part == "children") {
        for (const auto& child : ReadObject(value, at)) {
            if (child.value().is_null()) continue;
            const Place its{&at, child.key()};
            reading.Try([&] {
                Build(object.AddChild(std::string(child.key())), ReadObject(child.value(), its), reading, its);
            });
        }
    } else {
        throw ContentError(at, "unknown field '" + std::string(part) + "'");
    }
}

void Templates::Explained(const std::string& name, const std::function<void(Reading&)>& read) {
    Reading reading{this, check};
    reading.references.reserve(128);
    try {
        reading.Try([&] { read(reading); });
        for (const auto& resolve : reading.references) reading.Try(resolve);
    } catch (const ContentError& mistake) {
        throw FatalError(PlaceOf(name, mistake.path) + ": " + mistake.path + ": " + mistake.what());
    }
    for (const ContentError& mistake : reading.mistakes)
        check->Add(PlaceOf(name, mistake.path), mistake.path, mistake.what());
}

// A value that is not in the file itself stands in the template that it, or an object on the way to the value, builds
// on.
std::string Templates::PlaceOf(const std::string& name, const std::string& path) const {
    const std::string text = ReadFile(FileOf(name));
    if (const int line = LineOf(text, path)) return FileOf(name).string() + ":" + std::to_string(line);
    const auto document = _documents.find(name);
    for (auto cut = path.size(); document != _documents.end() && cut != path.npos;
         cut = cut == 0 ? path.npos : path.rfind('/', cut - 1)) {
        json::error_code error;
        const json::value* object = document->second.find_pointer(path.substr(0, cut), error);
        if (!object || !object->is_object()) continue;
        const json::value* base = object->get_object().if_contains("base");
        if (base && base->is_string()) return PlaceOf(std::string(base->get_string()), path.substr(cut));
        static constexpr std::string_view Children = "/children/";
        const json::value* folder = object->get_object().if_contains("childrenFrom");
        if (!folder || path.compare(cut, Children.size(), Children) != 0) continue;
        const auto child = cut + Children.size(), end = std::min(path.find('/', child), path.size());
        const std::string brought = std::string(folder->get_string()) + '/' + path.substr(child, end - child);
        if (Exists(brought)) return PlaceOf(brought, path.substr(end));
    }
    return FileOf(name).string();
}

std::vector<std::string> Templates::NamesIn(const std::string& folder) const {
    std::vector<std::string> names;
    if (!std::filesystem::exists(_folder / folder)) return names;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(_folder / folder))
        if (entry.path().extension() == ".json")
            names.push_back(std::filesystem::relative(entry.path(), _folder).replace_extension().generic_string());
    std::sort(names.begin(), names.end());
    return names;
}
