#pragma once
#include <filesystem>
#include <functional>
#include <string>

#include "sounds/maker/Recording.h"

// Makes every recording of assets/sounds from the tables in `folder`, one after the other: "music/Park", "Splash".
void MakeAllSounds(const std::filesystem::path& folder,
                   const std::function<void(const std::string& name, const Recording&)>& take);
