#pragma once
#include <string>
#include <string_view>

class Templates;

// A text of assets/config/Remote.json, for checks of other content. The game asks MRemoteConfig.
std::string BuiltInRemoteText(Templates& templates, std::string_view key);
