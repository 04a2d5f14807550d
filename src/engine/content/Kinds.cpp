#include "engine/content/Kinds.h"

std::map<std::string, Kinds::KnownKind>& Kinds::Known() {
    static std::map<std::string, KnownKind> known;
    return known;
}

const Kinds::Maker* Kinds::Find(const std::string& name) const {
    static constexpr Maker Skip = [](Object&, const json::value&, Reading&, const Place&) {};
    if (const auto own = _own.find(name); own != _own.end()) return &own->second.make;
    const auto known = Known().find(name);
    if (_areRulesSkipped && (known == Known().end() || !known->second.isPicture)) return &Skip;
    return known == Known().end() ? nullptr : &known->second.make;
}

std::unique_ptr<Component> Kinds::Sample(const std::string& name) const {
    if (const auto own = _own.find(name); own != _own.end()) return own->second.makeSample();
    const auto known = Known().find(name);
    return known == Known().end() ? nullptr : known->second.makeSample();
}
