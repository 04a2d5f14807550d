#pragma once
#include <optional>
#include <string>
#include <string_view>

// MessagePack values compressed with LZ4 in blocks of at most 32,768 bytes, with the lengths in front.
std::string CompressBlocks(std::string_view plain);

// Also takes one block with its length. Nothing when it is damaged, cut short or not compressed.
std::optional<std::string> DecompressBlocks(std::string_view packed);
