/*
 * Parses content text into values, finds the line of a path, merges objects and reads files. Both
 * parsers drive a handler through Boost.JSON's basic_parser: Builder stacks up values and stops at
 * a repeated field, while Finder builds nothing and only follows the path. Keeping positions out
 * of the values means that LineOf must read the text again, which is paid for only when a line is
 * asked for.
 */
#include "engine/content/Json.h"

#include <algorithm>
#include <boost/json/basic_parser_impl.hpp>
#include <boost/json/value_stack.hpp>
#include <fstream>
#include <vector>

namespace {

json::parse_options ContentOptions() {
    json::parse_options options;
    options.allow_comments = true;
    options.allow_trailing_commas = true;
    return options;
}

// Lines count from 1: an offset behind two line breaks gives 3. An offset past the end counts as
// the end.
int LineAt(std::string_view text, std::size_t offset) {
    const auto end = text.begin() + static_cast<std::ptrdiff_t>(std::min(offset, text.size()));
    return 1 + static_cast<int>(std::count(text.begin(), end, '\n'));
}

// Builds the value, and remembers the fields of each open object to notice one that comes twice.
struct Builder {
    // basic_parser demands these limits of its handler; they are those of the values themselves.
    static constexpr std::size_t max_object_size = json::object::max_size(), max_array_size = json::array::max_size(),
                                 max_key_size = json::string::max_size(), max_string_size = json::string::max_size();
    using Error = json::error_code;

    // Children are pushed before their parent: push_object and push_array then take the last count
    // entries and put one value in their place.
    json::value_stack values;
    // One list for each object still open, innermost last, so {"a": {"a": 1}} is no repetition.
    std::vector<std::vector<std::string>> open;
    std::string key, doubled;
    // Set only by a repeated field; by this ParseContent tells it from other syntax errors.
    const char* doubledAt = nullptr;

    bool on_document_begin(Error&) { return true; }
    bool on_document_end(Error&) { return true; }
    bool on_object_begin(Error&) {
        open.emplace_back();
        return true;
    }
    bool on_object_end(std::size_t count, Error&) {
        open.pop_back();
        values.push_object(count);
        return true;
    }
    bool on_array_begin(Error&) { return true; }
    bool on_array_end(std::size_t count, Error&) {
        values.push_array(count);
        return true;
    }
    // A key may come in pieces. The stack gets them for the value, and key gathers them for the
    // comparison.
    bool on_key_part(json::string_view part, std::size_t, Error&) {
        key.append(part);
        values.push_chars(part);
        return true;
    }
    bool on_key(json::string_view part, std::size_t, Error& error) {
        key.append(part);
        values.push_key(part);
        auto& fields = open.back();
        if (std::find(fields.begin(), fields.end(), key) != fields.end()) {
            doubled = key;
            doubledAt = part.data();
            // Returning false stops the parser, and the error code goes with it; ParseContent
            // replaces its message by one that names the field.
            error = json::make_error_code(json::error::syntax);
            return false;
        }
        // Also empties key, or the next field's name would be appended to this one.
        fields.push_back(std::exchange(key, {}));
        return true;
    }
    bool on_string_part(json::string_view part, std::size_t, Error&) {
        values.push_chars(part);
        return true;
    }
    bool on_string(json::string_view part, std::size_t, Error&) {
        values.push_string(part);
        return true;
    }
    bool on_number_part(json::string_view, Error&) { return true; }
    bool on_int64(std::int64_t number, json::string_view, Error&) {
        values.push_int64(number);
        return true;
    }
    bool on_uint64(std::uint64_t number, json::string_view, Error&) {
        values.push_uint64(number);
        return true;
    }
    bool on_double(double number, json::string_view, Error&) {
        values.push_double(number);
        return true;
    }
    bool on_bool(bool value, Error&) {
        values.push_bool(value);
        return true;
    }
    bool on_null(Error&) {
        values.push_null();
        return true;
    }
    bool on_comment_part(json::string_view, Error&) { return true; }
    bool on_comment(json::string_view, Error&) { return true; }
};

// Follows the path of whatever is being read until it is the wanted one.
struct Finder {
    static constexpr std::size_t max_object_size = json::object::max_size(), max_array_size = json::array::max_size(),
                                 max_key_size = json::string::max_size(), max_string_size = json::string::max_size();
    using Error = json::error_code;
    // An object or list that is still open, and the place reached in it: index counts in a list,
    // key holds the latest field of an object.
    struct Level {
        bool isList;
        int index = 0;
        std::string key = {};
    };

    std::string_view text, wanted;
    std::size_t found = 0;
    std::vector<Level> levels;
    std::string key;

    // An object at "children", an object at "Spots" and a list at its first entry give
    // "/children/Spots/0".
    std::string Path() const {
        std::string path;
        for (const Level& level : levels) path += "/" + (level.isList ? std::to_string(level.index) : level.key);
        return path;
    }
    // True means read on. False ends the reading, with the offset kept in found.
    bool Check(std::size_t offset, const char* end = "") {
        if (Path() != std::string(wanted) + end) return true;
        found = offset;
        return false;
    }
    // The index moves on only once an entry has ended, nested ones included, so what is inside the
    // entry still sees its number. In an object nothing changes until the next key.
    bool EndOfValue() {
        if (!levels.empty() && levels.back().isList) ++levels.back().index;
        return true;
    }
    bool on_document_begin(Error&) { return true; }
    bool on_document_end(Error&) { return true; }
    bool on_object_begin(Error&) {
        // The key starts empty, by which on_key knows the first field.
        levels.push_back({false});
        return true;
    }
    bool on_object_end(std::size_t, Error&) {
        levels.pop_back();
        return EndOfValue();
    }
    bool on_array_begin(Error&) {
        levels.push_back({true});
        return true;
    }
    bool on_array_end(std::size_t, Error&) {
        levels.pop_back();
        return EndOfValue();
    }
    bool on_key_part(json::string_view part, std::size_t, Error&) {
        key.append(part);
        return true;
    }
    // With [{"x": 1}] and "/0" wanted, the path at "x" is still "/0/", so the entry is found
    // there. This must be asked before the key is set, as then the path becomes "/0/x". A field is
    // found at its key, before its value is read.
    bool on_key(json::string_view part, std::size_t, Error&) {
        const auto offset = static_cast<std::size_t>(part.data() - text.data());
        // An entry of a list has no key of its own: it is where its first one stands.
        if (levels.back().key.empty() && !Check(offset, "/")) return false;
        key.append(part);
        levels.back().key = std::exchange(key, {});
        return Check(offset);
    }
    bool on_string_part(json::string_view, std::size_t, Error&) { return true; }
    bool on_string(json::string_view part, std::size_t, Error&) {
        return Check(static_cast<std::size_t>(part.data() - text.data())) && EndOfValue();
    }
    bool on_number_part(json::string_view, Error&) { return true; }
    bool on_int64(std::int64_t, json::string_view part, Error&) { return Number(part); }
    bool on_uint64(std::uint64_t, json::string_view part, Error&) { return Number(part); }
    bool on_double(double, json::string_view part, Error&) { return Number(part); }
    // Neither true, false nor null comes with its piece of the text, so these only move the list
    // on.
    bool on_bool(bool, Error&) { return EndOfValue(); }
    bool on_null(Error&) { return EndOfValue(); }
    bool on_comment_part(json::string_view, Error&) { return true; }
    bool on_comment(json::string_view, Error&) { return true; }
    // The piece of text handed over gives the position. This matters for list entries, as a field
    // was already compared at its key.
    bool Number(json::string_view part) {
        return Check(static_cast<std::size_t>(part.data() - text.data())) && EndOfValue();
    }
};

} // namespace

json::value ParseContent(std::string_view text) {
    json::basic_parser<Builder> parser(ContentOptions());
    Builder& builder = parser.handler();
    // The stack must be reset before anything is pushed.
    builder.values.reset();
    json::error_code error;
    // False says that no more text follows, so a value that breaks off is an error and not a
    // pause.
    const std::size_t read = parser.write_some(false, text.data(), text.size(), error);
    if (builder.doubledAt)
        throw JsonError("'" + builder.doubled + "' is given twice",
                        LineAt(text, static_cast<std::size_t>(builder.doubledAt - text.data())));
    // The parser stops behind one complete value; in "{} {}" the second would otherwise be dropped
    // in silence.
    if (!error && read < text.size()) error = json::error::extra_data;
    if (error) throw JsonError(error.message(), LineAt(text, read));
    return builder.values.release();
}

int LineOf(std::string_view text, std::string_view path) {
    // An empty path means the whole document.
    if (path.empty()) return 1;
    json::basic_parser<Finder> parser(ContentOptions());
    parser.handler().text = text;
    parser.handler().wanted = path;
    json::error_code ignored;
    // Stopping at the find is no failure, so only found counts. Zero can stand for "not there",
    // since a key or an entry has at least a bracket before it.
    parser.write_some(false, text.data(), text.size(), ignored);
    return parser.handler().found ? LineAt(text, parser.handler().found) : 0;
}

// {"a": {"x": 1, "y": 2}} with {"a": {"y": 3}} over it gives x 1 and y 3. A list is replaced
// whole, and null replaces the value instead of removing the field.
void MergeOver(json::object& base, const json::object& over) {
    for (const auto& field : over) {
        // A missing field is created as null here, and so falls to the replacement below.
        json::value& mine = base[field.key()];
        if (mine.is_object() && field.value().is_object())
            MergeOver(mine.get_object(), field.value().get_object());
        else
            mine = field.value();
    }
}

std::string ReadFile(const std::filesystem::path& file) {
    // Binary keeps the bytes as they are, line ends too.
    std::ifstream stream(file, std::ios::binary);
    if (!stream) throw std::runtime_error(file.string() + ": can't be read");
    return {std::istreambuf_iterator<char>(stream), {}};
}
