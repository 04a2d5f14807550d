#include "saves/SaveLog.h"

#include <algorithm>
#include <fstream>
#include <optional>
#include <string>
#include <vector>

namespace {

// Places in SQLite's two formats, in bytes.
constexpr std::size_t NumberInPage = 60, SameInPage = 68; // of the first page
constexpr std::size_t LogHead = 32, FrameHead = 24;
constexpr std::size_t PageSizeInLog = 8, SaltInLog = 16, SaltInFrame = 8, SaltLength = 8;

std::string Read(std::istream& file, std::size_t place, std::size_t length) {
    std::string bytes(length, '\0');
    file.seekg(static_cast<std::streamoff>(place));
    file.read(bytes.data(), static_cast<std::streamsize>(length));
    return file ? bytes : "";
}

std::uint32_t Number(const std::string& bytes, std::size_t place) {
    std::uint32_t number = 0;
    for (std::size_t i = place; i < place + 4; ++i) number = number << 8 | static_cast<unsigned char>(bytes[i]);
    return number;
}

std::optional<std::uint32_t> NumberOfFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    const std::string head = Read(file, 0, SameInPage + 4);
    if (!head.starts_with("SQLite format 3")) return {};
    const std::uint32_t number = Number(head, NumberInPage), same = Number(head, SameInPage);
    if (same != 0 && same != number) return {}; // damaged
    return number;
}

// Those in all copies of the first page that the log holds.
std::vector<std::uint32_t> NumbersOfLog(const std::filesystem::path& path) {
    std::ifstream log(path, std::ios::binary);
    const std::string head = Read(log, 0, LogHead);
    if (head.empty()) return {};
    const std::string salt = head.substr(SaltInLog, SaltLength);
    std::vector<std::uint32_t> numbers;
    for (std::size_t place = LogHead;; place += FrameHead + Number(head, PageSizeInLog)) {
        const std::string frame = Read(log, place, FrameHead + NumberInPage + 4);
        // Behind the newest one lie those of the log before.
        if (frame.empty() || frame.substr(SaltInFrame, SaltLength) != salt) return numbers;
        if (Number(frame, 0) == 1) numbers.push_back(Number(frame, FrameHead + NumberInPage));
    }
}

} // namespace

bool IsLogOfFile(const std::filesystem::path& log, const std::filesystem::path& file) {
    const std::optional<std::uint32_t> ofFile = NumberOfFile(file);
    const std::vector<std::uint32_t> ofLog = NumbersOfLog(log);
    if (!ofFile || ofLog.empty()) return true; // as far as can be told
    return ofLog.front() <= *ofFile + 1 && std::ranges::max(ofLog) >= *ofFile;
}

std::uint32_t NumberAfter(const std::filesystem::path& log) {
    const std::vector<std::uint32_t> ofLog = NumbersOfLog(log);
    return ofLog.empty() ? 0 : std::ranges::max(ofLog) + 1;
}
