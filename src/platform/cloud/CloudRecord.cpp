#include "platform/cloud/CloudRecord.h"

#include <spdlog/fmt/fmt.h>

#include <boost/json/parse.hpp>
#include <boost/json/serialize.hpp>
#include <boost/locale/encoding_utf.hpp>

namespace json = boost::json;

std::string WriteCloudRecord(const CloudRecord& record) {
    json::object all;
    for (const auto& [key, value] : record) // damaged letters are left out: they would make all of it unreadable
        all[key] = boost::locale::conv::utf_to_utf<char>(value);
    std::string ascii;
    for (const char16_t unit : boost::locale::conv::utf_to_utf<char16_t>(json::serialize(all)))
        ascii += unit < 0x80 ? std::string(1, static_cast<char>(unit)) : fmt::format("\\u{:04x}", unsigned(unit));
    return ascii;
}

std::optional<CloudRecord> ReadCloudRecord(std::string_view text) {
    boost::system::error_code failure;
    const json::value read = json::parse(text, failure);
    if (failure || !read.is_object()) return {};
    CloudRecord record;
    for (const auto& [key, value] : read.get_object())
        record[key] = value.is_string() ? std::string(value.get_string()) : json::serialize(value);
    return record;
}
