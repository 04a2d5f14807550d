/*
 * Reads a clip's name and throws at its place in the content if the sounds folder has no such .ogg
 * file.
 */
#include "engine/sound/SoundClip.h"

#include "engine/content/Templates.h"

void Read(const json::value& value, SoundClip& out, Reading& reading, const Place& at) {
    Read(value, out.name, reading, at);
    if (!std::filesystem::exists(reading.templates->Folder() / "sounds" / (out.name + ".ogg")))
        throw ContentError(at, "no sound '" + out.name + "'");
}
