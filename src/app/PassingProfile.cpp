#include "app/PassingProfile.h"

#include <unistd.h>

PassingProfile::PassingProfile(const std::string& name)
    : path(std::filesystem::temp_directory_path() / (name + "-" + std::to_string(getpid()))) {
    std::filesystem::remove_all(path);
}
