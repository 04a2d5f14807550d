#include "app/PassingProfile.h"

#include <stdlib.h>

#include <stdexcept>
#include <string>

PassingProfile::PassingProfile() {
    std::string name = std::filesystem::temp_directory_path() / "splashvale-XXXXXX";
    if (!mkdtemp(name.data())) throw std::runtime_error("no folder for a new profile: " + name);
    path = name;
}

PassingProfile::~PassingProfile() {
    std::error_code whatever;
    std::filesystem::remove_all(path, whatever);
}
