#pragma once
#include <filesystem>
#include <string_view>

// Writes the text to `part`, in the same folder, and onto the disk before it takes the file's place: killed at any
// moment, or on a full disk, there is a whole one. Throws std::system_error when the old one had to stay.
void ReplaceFile(const std::filesystem::path& file, std::string_view text, const std::filesystem::path& part);

// Where a damaged file can be kept: "saves.db.damaged", "saves.db.damaged2" ...
std::filesystem::path FreeNameBeside(const std::filesystem::path& file);
