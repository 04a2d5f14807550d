#pragma once
#include <boost/describe.hpp>
#include <map>
#include <string>

#include "engine/content/Read.h"
#include "engine/scene/Component.h"

class StationSkin;

// What shows each look, by the names that assets/config/skins/ gives them. A template that builds on another takes away
// with null.
struct NamedSkins : std::map<std::string, Ref<StationSkin>> {};
void Read(const json::value& value, NamedSkins& out, Reading& reading, const Place& at);

// The looks of a building, or of a part of it, of which one shows. The building's skin controller says which.
class SkinsInfo : public Component {
public:
    NamedSkins _skins;

    void SetSkin(const std::string& look, bool immediate); // one that it doesn't have changes nothing
};
BOOST_DESCRIBE_STRUCT(SkinsInfo, (), (_skins))
