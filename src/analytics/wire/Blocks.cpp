#include "analytics/wire/Blocks.h"

#include <lz4.h>

#include <vector>

#include "analytics/wire/MessagePackReader.h"
#include "analytics/wire/MessagePackWriter.h"

namespace {

constexpr std::size_t LongestBlock = 32'768;
constexpr std::size_t LongestPlain = 1 << 24; // more than anybody sends: a damaged length doesn't fill the memory
constexpr std::int8_t Blocks = 98, OneBlock = 99;

std::string Compress(std::string_view plain) {
    std::string packed(static_cast<std::size_t>(LZ4_compressBound(static_cast<int>(plain.size()))), '\0');
    const int length = LZ4_compress_default(plain.data(), packed.data(), static_cast<int>(plain.size()),
                                            static_cast<int>(packed.size()));
    packed.resize(static_cast<std::size_t>(length));
    return packed;
}

bool Decompress(std::string_view packed, std::int64_t length, std::string& to) {
    const std::size_t before = to.size();
    if (length < 0 || before + static_cast<std::size_t>(length) > LongestPlain) return false;
    to.resize(before + static_cast<std::size_t>(length));
    return LZ4_decompress_safe(packed.data(), to.data() + before, static_cast<int>(packed.size()),
                               static_cast<int>(length)) == length;
}

} // namespace

std::string CompressBlocks(std::string_view plain) {
    MessagePackWriter lengths, blocks;
    std::size_t count = 0;
    for (std::size_t at = 0; at < plain.size(); at += LongestBlock, ++count) {
        const std::string_view block = plain.substr(at, LongestBlock);
        lengths.Integer(static_cast<std::int64_t>(block.size()));
        blocks.LongBinary(Compress(block));
    }
    MessagePackWriter all;
    all.Array(count + 1);
    all.Extension(Blocks, lengths.bytes);
    return all.bytes + blocks.bytes;
}

std::optional<std::string> DecompressBlocks(std::string_view packed) {
    std::string plain;
    MessagePackReader from(packed);
    if (const auto whole = from.Extension(); whole && whole->type == OneBlock) {
        MessagePackReader length(whole->data);
        const std::optional<std::int64_t> bytes = length.Integer();
        if (!bytes || !Decompress(length.Rest(), *bytes, plain)) return {};
        return plain;
    }

    from = MessagePackReader(packed);
    const std::optional<std::size_t> count = from.Array();
    const auto lengths = count && *count > 0 ? from.Extension() : std::nullopt;
    if (!lengths || lengths->type != Blocks) return {};
    MessagePackReader length(lengths->data);
    for (std::size_t i = 1; i < *count; ++i) {
        const std::optional<std::int64_t> bytes = length.Integer();
        const std::optional<std::string_view> block = from.Binary();
        if (!bytes || !block || !Decompress(*block, *bytes, plain)) return {};
    }
    return plain;
}
