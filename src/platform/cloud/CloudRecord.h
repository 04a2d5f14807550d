#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>

// A copy of the saves as it travels: their values as texts, by key.
using CloudRecord = std::map<std::string, std::string>;

// As JSON in plain ASCII, which no service on the way can spoil. Nothing when a text is no record.
std::string WriteCloudRecord(const CloudRecord& record);
std::optional<CloudRecord> ReadCloudRecord(std::string_view text);
