#include "saves/ReplaceFile.h"

#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <system_error>

static bool Write(const std::filesystem::path& path, std::string_view text) {
    std::error_code ignored;
    std::filesystem::remove(path, ignored);            // of a try that was killed
    std::FILE* file = std::fopen(path.c_str(), "wbx"); // "x": a new one, and never what a link leads to
    if (!file) return false;
    const bool isWritten = std::fwrite(text.data(), 1, text.size(), file) == text.size() && std::fflush(file) == 0 &&
                           fsync(fileno(file)) == 0;
    const int failure = errno;
    const bool isClosed = std::fclose(file) == 0;
    if (!isWritten) errno = failure;
    return isWritten && isClosed;
}

void ReplaceFile(const std::filesystem::path& file, std::string_view text, const std::filesystem::path& part) {
    if (!Write(part, text)) {
        const std::error_code failure(errno, std::generic_category());
        std::error_code ignored;
        std::filesystem::remove(part, ignored);
        throw std::system_error(failure, part.string());
    }
    std::filesystem::rename(part, file);
}

std::filesystem::path FreeNameBeside(const std::filesystem::path& file) {
    std::filesystem::path beside = file.string() + ".damaged";
    for (int i = 2; exists(symlink_status(beside)); ++i) beside = file.string() + ".damaged" + std::to_string(i);
    return beside;
}
