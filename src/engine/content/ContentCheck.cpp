/*
 * Reads every document once and gathers the mistakes in a map instead of stopping. ReadAll gives
 * each name to its registered reader, or else instantiates it as a template, with templates.check
 * set meanwhile.
 */
#include "engine/content/ContentCheck.h"

#include "engine/content/Templates.h"
#include "engine/scene/Object.h"

std::map<std::string, ContentCheck::Reader>& ContentCheck::Readers() {
    // Made at first use, so static objects in other files can register in any order.
    static std::map<std::string, Reader> readers;
    return readers;
}

static ContentCheck::Reader ReaderOf(std::string name) {
    // Goes up folder by folder: "config/skins/Summer", then "config/skins", then "config". The
    // nearest reader wins.
    for (;;) {
        if (const auto known = ContentCheck::Readers().find(name); known != ContentCheck::Readers().end())
            return known->second;
        const auto cut = name.rfind('/');
        if (cut == name.npos) return nullptr;
        name.resize(cut);
    }
}

void ContentCheck::ReadAll(Object& parent) {
    templates.check = this;
    for (const std::string& name : templates.NamesIn("")) {
        try {
            if (const Reader read = ReaderOf(name))
                read(*this, name);
            else
                templates.Instantiate(name, parent);
        } catch (const FatalError& mistake) {
            Add(mistake.what());
        } catch (const std::exception& failure) {
            Add(templates.FileOf(name).string() + ": " + failure.what());
        }
    }
    templates.check = nullptr;
}

static bool IsPartOf(const Object& thing, const Object* part) {
    while (part && part != &thing) part = part->Parent();
    return part;
}

// True if from and to lie within the same pooled thing, which may be from itself or a parent
// further up.
bool ContentCheck::WillForget(const Object& from, const Object& to) const {
    for (const Object* thing = &from; thing; thing = thing->Parent())
        if (isPooled(*thing) && IsPartOf(*thing, &to)) return true;
    return false;
}

void ContentCheck::Add(const std::string& place, const std::string& path, const std::string& what) {
    // The path isn't in the key, so the first one found stays.
    mistakes.try_emplace(place + ": " + what, place + ": " + path + ": " + what);
}
