#include "analytics/wire/MessagePackReader.h"

std::optional<std::string_view> MessagePackReader::Take(std::optional<std::uint64_t> bytes) {
    if (!bytes || *bytes > _rest.size()) return {};
    const std::string_view taken = _rest.substr(0, *bytes);
    _rest.remove_prefix(*bytes);
    return taken;
}

std::optional<std::uint64_t> MessagePackReader::Number(std::size_t bytes) {
    const auto taken = Take(bytes);
    if (!taken) return {};
    std::uint64_t number = 0;
    for (const char byte : *taken) number = number << 8 | static_cast<unsigned char>(byte);
    return number;
}

std::optional<unsigned char> MessagePackReader::Code() {
    const auto code = Number(1);
    return code ? std::optional(static_cast<unsigned char>(*code)) : std::nullopt;
}

std::optional<std::int64_t> MessagePackReader::Integer() {
    const auto code = Code();
    if (!code) return {};
    if (*code < 0x80 || *code >= 0xe0) return static_cast<std::int8_t>(*code);
    if (*code < 0xcc || *code > 0xd3) return {};
    const auto number = Number(std::size_t{1} << (*code & 3));
    if (!number) return {};
    switch (*code) { // with a sign
        case 0xd0:
            return static_cast<std::int8_t>(*number);
        case 0xd1:
            return static_cast<std::int16_t>(*number);
        case 0xd2:
            return static_cast<std::int32_t>(*number);
        default:
            return static_cast<std::int64_t>(*number);
    }
}

std::optional<std::size_t> MessagePackReader::Array() {
    const auto code = Code();
    if (!code) return {};
    if (*code >> 4 == 9) return *code & 15;
    if (*code != 0xdc && *code != 0xdd) return {};
    return Number(*code == 0xdc ? 2 : 4);
}

std::optional<std::string_view> MessagePackReader::Binary() {
    const auto code = Code();
    if (!code || *code < 0xc4 || *code > 0xc6) return {};
    return Take(Number(std::size_t{1} << (*code - 0xc4)));
}

std::optional<MessagePackReader::ExtensionData> MessagePackReader::Extension() {
    const auto code = Code();
    if (!code) return {};
    std::optional<std::uint64_t> length;
    if (*code >= 0xc7 && *code <= 0xc9) length = Number(std::size_t{1} << (*code - 0xc7));
    if (*code >= 0xd4 && *code <= 0xd8) length = std::uint64_t{1} << (*code - 0xd4);
    const auto type = length ? Code() : std::nullopt;
    const auto data = type ? Take(length) : std::nullopt;
    return data ? std::optional(ExtensionData{static_cast<std::int8_t>(*type), *data}) : std::nullopt;
}

bool MessagePackReader::Time() {
    const auto time = Extension();
    return time && time->type == -1 && (time->data.size() == 4 || time->data.size() == 8 || time->data.size() == 12);
}
