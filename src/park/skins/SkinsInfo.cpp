/*
 * Reads looks by name and switches a building, or a part of it, to one of them.
 */
#include "park/skins/SkinsInfo.h"

#include "engine/content/ContentKind.h"
#include "park/skins/StationSkin.h"

static const ContentKind<SkinsInfo> skinsInfoKind;

void Read(const json::value& value, NamedSkins& out, Reading& reading, const Place& at) {
    for (const auto& skin : ReadObject(value, at))
        if (!skin.value().is_null()) Read(skin.value(), out[std::string(skin.key())], reading, Place{&at, skin.key()});
}

void SkinsInfo::SetSkin(const std::string& look, bool immediate) {
    const auto shown = _skins.find(look);
    if (shown == _skins.end()) return;
    // Hiding comes first: looks may share objects, and a later Hide would switch off what Show has
    // just put on.
    for (const auto& [name, skin] : _skins) skin->Hide();
    shown->second->Show(immediate);
}
