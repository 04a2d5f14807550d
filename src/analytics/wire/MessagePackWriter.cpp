#include "analytics/wire/MessagePackWriter.h"

#include <array>
#include <bit>
#include <limits>
#include <type_traits>

template <class T>
void MessagePackWriter::Number(T value) {
    const auto bits = static_cast<std::make_unsigned_t<T>>(value);
    for (int shift = static_cast<int>(sizeof(T)) * 8 - 8; shift >= 0; shift -= 8)
        bytes += static_cast<char>(static_cast<unsigned char>(bits >> shift));
}

template <class T>
void MessagePackWriter::Fixed(unsigned char code, T value) {
    bytes += static_cast<char>(code);
    Number(value);
}

void MessagePackWriter::Integer(std::int64_t value) {
    const auto fits = [value](auto type) {
        using Limits = std::numeric_limits<decltype(type)>;
        return value >= static_cast<std::int64_t>(Limits::min()) && value <= static_cast<std::int64_t>(Limits::max());
    };
    if (value >= -32 && value < 128) return void(bytes += static_cast<char>(value));
    if (fits(std::uint8_t{})) return Fixed(0xcc, static_cast<std::uint8_t>(value));
    if (fits(std::uint16_t{})) return Fixed(0xcd, static_cast<std::uint16_t>(value));
    if (fits(std::uint32_t{})) return Fixed(0xce, static_cast<std::uint32_t>(value));
    if (fits(std::int8_t{})) return Fixed(0xd0, static_cast<std::int8_t>(value));
    if (fits(std::int16_t{})) return Fixed(0xd1, static_cast<std::int16_t>(value));
    if (fits(std::int32_t{})) return Fixed(0xd2, static_cast<std::int32_t>(value));
    Fixed(0xd3, value);
}

// A code for each length that is needed; 0 stands for one that the type doesn't have. The code for 32 bits follows that
// for 16.
void MessagePackWriter::Header(std::size_t count, unsigned char shortCode, std::size_t shortBelow, unsigned char code8,
                               unsigned char code16) {
    if (count < shortBelow)
        bytes += static_cast<char>(shortCode | count);
    else if (code8 && count < 0x100)
        Fixed(code8, static_cast<std::uint8_t>(count));
    else if (count < 0x10000)
        Fixed(code16, static_cast<std::uint16_t>(count));
    else
        Fixed(static_cast<unsigned char>(code16 + 1), static_cast<std::uint32_t>(count));
}

void MessagePackWriter::Array(std::size_t count) { Header(count, 0x90, 16, 0, 0xdc); }

void MessagePackWriter::Text(std::string_view text) {
    Header(text.size(), 0xa0, 32, 0xd9, 0xda);
    bytes += text;
}

void MessagePackWriter::Binary(std::string_view data) {
    Header(data.size(), 0, 0, 0xc4, 0xc5);
    bytes += data;
}

void MessagePackWriter::LongBinary(std::string_view data) {
    Fixed(0xc6, static_cast<std::uint32_t>(data.size()));
    bytes += data;
}

void MessagePackWriter::Extension(std::int8_t type, std::string_view data) {
    if (std::has_single_bit(data.size()) && data.size() <= 16)
        bytes += static_cast<char>(0xd4 + std::countr_zero(data.size()));
    else
        Header(data.size(), 0, 0, 0xc7, 0xc8);
    bytes += static_cast<char>(type);
    bytes += data;
}

// The shortest of three forms that holds it: seconds alone; 30 bits of nanoseconds and 34 of seconds; or both in full.
void MessagePackWriter::Time(Instant time) {
    static constexpr std::int8_t Type = -1;
    const auto whole = std::chrono::floor<std::chrono::seconds>(time);
    const std::int64_t seconds = whole.time_since_epoch().count();
    const auto rest = static_cast<std::uint32_t>(std::chrono::nanoseconds(time - whole).count());

    MessagePackWriter data;
    if (seconds < 0 || seconds >> 34 != 0) {
        data.Number(rest);
        data.Number(seconds);
    } else if (const std::uint64_t both = static_cast<std::uint64_t>(rest) << 34 | static_cast<std::uint64_t>(seconds);
               both >> 32 == 0) {
        data.Number(static_cast<std::uint32_t>(both));
    } else {
        data.Number(both);
    }
    Extension(Type, data.bytes);
}

void MessagePackWriter::Value(const EventValue& value) {
    static constexpr std::array<unsigned char, std::variant_size_v<EventValue>> Codes{
        0xcc, 0xd0, 0xd1, 0xcd, 0xd2,
        0xce, 0xd3, 0xca, 0xcb}; // in the order of the types; texts and booleans have none
    std::visit(
        [&]<class T>(const T& typed) {
            if constexpr (std::is_same_v<T, std::string>)
                Text(typed);
            else if constexpr (std::is_same_v<T, bool>)
                Boolean(typed);
            else if constexpr (std::is_same_v<T, float>)
                Fixed(Codes[value.index()], std::bit_cast<std::uint32_t>(typed));
            else if constexpr (std::is_same_v<T, double>)
                Fixed(Codes[value.index()], std::bit_cast<std::uint64_t>(typed));
            else
                Fixed(Codes[value.index()], typed);
        },
        value);
}
