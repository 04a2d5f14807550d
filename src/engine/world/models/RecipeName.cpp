#include "engine/world/models/RecipeName.h"

#include "engine/content/Templates.h"

void Read(const json::value& value, RecipeName& out, Reading& reading, const Place& at) {
    Read(value, out.name, reading, at);
    if (reading.owner && !reading.check) return; // an object is made often: only the check asks the disk
    if (!reading.templates->Exists("models/" + out.name)) throw ContentError(at, "no recipe '" + out.name + "'");
}
