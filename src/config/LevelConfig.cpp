/*
 * Reads a park's settings, given either in place or by the name of a document, and finds a
 * station's entries in them.
 */
#include "config/LevelConfig.h"

#include "engine/content/ContentKind.h"
#include "engine/content/Templates.h"

static const DocumentKind parkKind("config/parks", &ReadAs<LevelConfig>);

void Read(const json::value& value, LevelConfig& out, Reading& reading, const Place& at) {
    if (!value.is_string()) return ReadSettings(ReadObject(value, at), out, reading, at);
    const std::string document(value.get_string());
    if (!reading.templates->Exists(document)) throw ContentError(at, "no document '" + document + "'");
    reading.templates->ReadInto(out, document);
    // Taken from behind the last slash: "config/parks/AquaResort" gives "AquaResort". Without a
    // slash the whole document name is used.
    out.name = document.substr(document.rfind('/') + 1);
}

// The first entry for the station counts, and null means there is none. The pointer leads into
// this config's own list, so it mustn't be kept longer than that list stays unchanged.
const BuildingStatsConfig* LevelConfig::GetBuildingUpgradesConfig(StationType stationType) const {
    for (const BuildingUpgradesConfig& entry : _buildingsUpgradesConfig)
        if (entry.StationType == stationType) return &entry.Config;
    return nullptr;
}
const std::string* LevelConfig::GetBuildingSkinsConfig(StationType stationType) const {
    for (const BuildingsSkinsConfig& entry : _buildingsSkinsConfigs)
        if (entry.StationType == stationType) return &entry.BuildingSkinsConfigReference;
    return nullptr;
}
