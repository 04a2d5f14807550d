/*
 * Looks up how to make a component by its name, asking this registry's own kinds before the shared
 * ones.
 */
#include "engine/content/Kinds.h"

#include <unordered_map>

std::map<std::string, Kinds::KnownKind>& Kinds::Known() {
    static std::map<std::string, KnownKind> known;
    return known;
}

const Kinds::Maker* Kinds::Find(const std::string& name) const {
    static constexpr Maker Skip = [](Object&, const json::value&, Reading&, const Place&) {};
    // Copied at the first call, so a kind made known later isn't found here.
    static const std::unordered_map<std::string, KnownKind> known(Known().begin(), Known().end()); // quicker to ask
    if (const auto own = _own.find(name); own != _own.end()) return &own->second.make;
    const auto kind = known.find(name);
    // With rules skipped, an unknown name also gets the maker that does nothing, not nullptr.
    if (_areRulesSkipped && (kind == known.end() || !kind->second.isPicture)) return &Skip;
    return kind == known.end() ? nullptr : &kind->second.make;
}

std::unique_ptr<Component> Kinds::Sample(const std::string& name) const {
    if (const auto own = _own.find(name); own != _own.end()) return own->second.makeSample();
    const auto known = Known().find(name);
    return known == Known().end() ? nullptr : known->second.makeSample();
}
