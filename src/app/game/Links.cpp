#include "app/game/Links.h"

#include <SDL_misc.h>
#include <SDL_platform.h>
#include <unistd.h>

#include <cstdlib>
#include <sstream>
#include <string_view>

static bool IsInstalled(const std::string& program) {
    const char* folders = std::getenv("PATH");
    std::istringstream path(folders ? folders : "/usr/bin");
    for (std::string folder; std::getline(path, folder, ':');)
        if (access((folder + '/' + program).c_str(), X_OK) == 0) return true;
    return false;
}

// On Linux SDL leaves it to xdg-open, and calls it shown also where there is none.
bool ShowLink(const std::string& address) {
    const bool canShow = std::string_view(SDL_GetPlatform()) != "Linux" || IsInstalled("xdg-open");
    return canShow && SDL_OpenURL(address.c_str()) == 0;
}
