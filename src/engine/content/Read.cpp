#include "engine/content/Read.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

static std::string_view NameOf(const Place& place, std::array<char, 12>& digits) {
    if (place.index < 0) return place.field;
    return {digits.data(), std::to_chars(digits.begin(), digits.end(), place.index).ptr};
}

// Each reference keeps its path, and they are many: it is measured first, then written from its end.
std::string Place::Path() const {
    std::array<char, 12> digits;
    std::size_t length = 0;
    for (const Place* place = this; place; place = place->outer)
        if (const auto name = NameOf(*place, digits); !name.empty()) length += 1 + name.size();
    std::string path(length, '/');
    for (const Place* place = this; place; place = place->outer)
        if (const auto name = NameOf(*place, digits); !name.empty()) {
            length -= name.size();
            name.copy(&path[length], name.size());
            --length; // the slash
        }
    return path;
}

namespace {

template <class T>
T Number(const json::value& value, const Place& at) {
    if constexpr (!std::is_integral_v<T>) { // most are of these two kinds
        if (const double* number = value.if_double()) {
            if (std::abs(*number) > static_cast<double>(std::numeric_limits<T>::max()))
                throw ContentError(at, "is too large");
            return static_cast<T>(*number);
        }
        if (const std::int64_t* number = value.if_int64()) return static_cast<T>(*number);
    }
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
    std::uint32_t bytes = 0;
    const char* end = text.data() + text.size();
    const bool isColor = (text.size() == 7 || text.size() == 9) && text[0] == '#' &&
                         std::from_chars(text.data() + 1, end, bytes, 16).ptr == end;
    if (!isColor) throw ContentError(at, "needs a colour such as #1F8FE8");
    if (text.size() == 7) bytes = bytes << 8 | 0xff;
    return Color(bytes >> 24, bytes >> 16 & 0xff, bytes >> 8 & 0xff, bytes & 0xff) / 255.f;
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
    std::string known;
    for (std::size_t i = 0; i < count; ++i) known += (known.empty() ? ": there is " : ", ") + std::string(names[i]);
    throw ContentError(
        at, "unknown term" + (value.is_string() ? " '" + std::string(value.get_string()) + "'" : "") + known);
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
    const SettingField *const end = fields + count, *next = fields; // content mostly keeps to the order of the class
    for (const auto& entry : from) {
        if (hasKind && entry.key() == "kind") continue;
        reading.Try([&] {
            const Place here{&at, entry.key()};
            const auto isIt = [&](const SettingField& field) { return entry.key() == field.name; };
            const SettingField* field = std::find_if(next, end, isIt);
            if (field == end) field = std::find_if(fields, end, isIt);
            if (field == end) throw ContentError(here, "unknown field '" + std::string(entry.key()) + "'");
            next = field + 1;
            field->read(entry.value(), object, reading, here);
        });
    }
}
