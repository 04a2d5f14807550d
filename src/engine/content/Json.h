#pragma once
#include <boost/json/value.hpp>
#include <filesystem>
#include <stdexcept>
#include <string>
#include <string_view>

namespace json = boost::json;

// Content is JSON with comments and trailing commas. A field given twice is an error.
struct JsonError : std::runtime_error {
    JsonError(const std::string& what, int atLine) : std::runtime_error(what), line(atLine) {}
    int line;
};
json::value ParseContent(std::string_view text);

// The line of the value at a path such as "/children/Spots/0", found by reading the text once more; 0 when not there.
int LineOf(std::string_view text, std::string_view path);

// Objects are merged field by field, everything else replaces.
void MergeOver(json::object& base, const json::object& over);

std::string ReadFile(const std::filesystem::path& file); // throws when it can't be read
