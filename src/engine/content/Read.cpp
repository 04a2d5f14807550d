#include "engine/content/Read.h"

#include <algorithm>

std::string Place::Path() const {
    std::string path = outer ? outer->Path() : "";
    if (index >= 0)
        path += "/" + std::to_string(index);
    else if (!field.empty())
        path.append("/").append(field);
    return path;
}

namespace {

template <class T>
T Number(const json::value& value, const Place& at) {
    json::error_code error;
    const T number = value.to_number<T>(error);
    if (error) throw ContentError(at, std::is_integral_v<T> ? "needs a whole number" : "needs a number");
    return number;
}

template <class Vector>
void ReadVector(const json::value& value, Vector& out, const Place& at) {
    if (value.is_number()) {
        out = Vector(Number<float>(value, at));
        return;
    }
    const json::array& list = ReadList(value, at);
    if (list.size() != static_cast<std::size_t>(out.length()))
        throw ContentError(at, "needs " + std::to_string(out.length()) + " numbers");
    for (int i = 0; i < out.length(); ++i) out[i] = Number<float>(list[static_cast<std::size_t>(i)], Place{&at, {}, i});
}

Color ReadColor(std::string_view text, const Place& at) {
    const bool isColor = (text.size() == 7 || text.size() == 9) && text[0] == '#' &&
                         text.find_first_not_of("0123456789abcdefABCDEF", 1) == text.npos;
    if (!isColor) throw ContentError(at, "needs a colour such as #1F8FE8");
    Color color(1);
    for (int i = 0; 2 * i + 1 < static_cast<int>(text.size()); ++i)
        color[i] = static_cast<float>(
                       std::stoi(std::string(text.substr(static_cast<std::size_t>(2 * i + 1), 2)), nullptr, 16)) /
                   255;
    return color;
}

} // namespace

void Read(const json::value& value, bool& out, Reading&, const Place& at) {
    if (!value.is_bool()) throw ContentError(at, "needs true or false");
    out = value.get_bool();
}
void Read(const json::value& value, int& out, Reading&, const Place& at) { out = Number<int>(value, at); }
void Read(const json::value& value, std::int64_t& out, Reading&, const Place& at) {
    out = Number<std::int64_t>(value, at);
}
void Read(const json::value& value, float& out, Reading&, const Place& at) { out = Number<float>(value, at); }
void Read(const json::value& value, double& out, Reading&, const Place& at) { out = Number<double>(value, at); }
void Read(const json::value& value, std::string& out, Reading&, const Place& at) {
    if (!value.is_string()) throw ContentError(at, "needs a text");
    out = value.get_string();
}
void Read(const json::value& value, Vec2& out, Reading&, const Place& at) { ReadVector(value, out, at); }
void Read(const json::value& value, Vec3& out, Reading&, const Place& at) { ReadVector(value, out, at); }
void Read(const json::value& value, Vec4& out, Reading&, const Place& at) {
    if (value.is_string())
        out = ReadColor(value.get_string(), at);
    else
        ReadVector(value, out, at);
}
void Read(const json::value& value, Quat& out, Reading&, const Place& at) {
    Vec3 degrees(0);
    ReadVector(value, degrees, at);
    out = Turned(degrees);
}

int ReadTerm(const json::value& value, const char* const* names, const int* values, std::size_t count,
             const Place& at) {
    if (value.is_string())
        for (std::size_t i = 0; i < count; ++i)
            if (value.get_string() == names[i]) return values[i];
    throw ContentError(at, "unknown term" + (value.is_string() ? " '" + std::string(value.get_string()) + "'" : ""));
}

const json::array& ReadList(const json::value& value, const Place& at) {
    if (!value.is_array()) throw ContentError(at, "needs a list");
    return value.get_array();
}
const json::object& ReadObject(const json::value& value, const Place& at) {
    if (!value.is_object()) throw ContentError(at, "needs an object");
    return value.get_object();
}

void ReadFields(const SettingField* fields, std::size_t count, void* object, const json::object& from, Reading& reading,
                const Place& at, bool hasKind) {
    for (const auto& entry : from) {
        if (hasKind && entry.key() == "kind") continue;
        reading.Try([&] {
            const Place here{&at, entry.key()};
            const auto field =
                std::find_if(fields, fields + count, [&](const SettingField& f) { return entry.key() == f.name; });
            if (field == fields + count) throw ContentError(here, "unknown field '" + std::string(entry.key()) + "'");
            field->read(entry.value(), object, reading, here);
        });
    }
}
