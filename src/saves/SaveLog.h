#pragma once
#include <cstdint>
#include <filesystem>

// Whether a log of SQLite goes on from the file beside it. In a backup or a shared folder it can be from another
// moment: read together, the two would give old values, or texts of two halves. Each log begins with a number
// (`user_version`), one higher than that of its file, which takes it over with everything else. It stands there twice
// (`application_id`): a damaged one tells nothing.
bool IsLogOfFile(const std::filesystem::path& log, const std::filesystem::path& file);

// For a new file that takes the place of the log's: the log is not its own.
std::uint32_t NumberAfter(const std::filesystem::path& log);
