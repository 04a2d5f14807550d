#pragma once
#include <cstdint>
#include <optional>
#include <string_view>

// Reads values of the MessagePack format one after the other. Whoever asks for another type than comes, or for more
// than there is, gets nothing; what is read after that means nothing.
class MessagePackReader {
public:
    explicit MessagePackReader(std::string_view bytes) : _rest(bytes) {}

    struct ExtensionData {
        std::int8_t type;
        std::string_view data;
    };
    std::optional<std::int64_t> Integer();
    std::optional<std::size_t> Array(); // how many elements follow
    std::optional<std::string_view> Binary();
    std::optional<ExtensionData> Extension();
    bool Time();
    std::string_view Rest() const { return _rest; }

private:
    std::optional<std::uint64_t> Number(std::size_t bytes);
    std::optional<std::string_view> Take(std::optional<std::uint64_t> bytes);
    std::optional<unsigned char> Code();

    std::string_view _rest;
};
