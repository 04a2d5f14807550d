/*
 * Reads songs and effects from the tables, has them played and hands over each recording before
 * making the next.
 */
#include "sounds/maker/AllSounds.h"

#include "engine/content/Templates.h"
#include "sounds/maker/Band.h"

void MakeAllSounds(const std::filesystem::path& folder,
                   const std::function<void(const std::string& name, const Recording&)>& take) {
    const Kinds none;
    Templates tables(folder, none);
    Shapes shapes;
    tables.ReadInto(shapes, "Shapes");
    for (const std::string& name : tables.NamesIn("music")) {
        Song song;
        tables.ReadInto(song, name);
        // Each song gets a new Band, so neither its notes nor its looseness depend on the songs
        // before.
        take(name, Band(shapes).Play(song));
    }
    Effects effects;
    tables.ReadInto(effects, "Effects");
    Band band(shapes);
    for (const auto& [name, effect] : effects) take(name, band.Play(effect));
}
