/*
 * Lists what the player sees and finds out what a finger would hit, across layers sorted by depth.
 * Look collects the sights of each living layer, names them and checks their reach; PlaceOf
 * searches that list and throws with the reason when the finger can't get there. Both rely on
 * TouchedAt, where the nearest layer that reports an object wins.
 */
#include "core/script/Sights.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "engine/scene/Object.h"

namespace {
bool IsWithin(const Object* inner, const Object* outer) {
    for (; inner; inner = inner->Parent())
        if (inner == outer) return true;
    return false;
}

bool IsReached(const Sight& sight, const Object* touched) { // there
    // Both directions count: the finger may hit a part of the sight, such as a label on a button,
    // or an object that contains it.
    return touched && (IsWithin(touched, sight.object) || IsWithin(sight.object, touched));
}
} // namespace

void Sights::Add(const CancelToken& life, int depth, const SightLayer& layer) {
    // Cancelled entries are removed only here; the const methods skip them. A layer is kept as a
    // bare pointer, so it has to live until its token is cancelled.
    std::erase_if(_layers, [](const Entry& entry) { return entry.life.IsCancelled(); });
    const auto behind = std::find_if(_layers.begin(), _layers.end(), [&](const Entry& e) { return e.depth >= depth; });
    _layers.insert(behind, {life, depth, &layer}); // of two at one depth the younger is in front
}

std::vector<Sights::Named> Sights::Look() const {
    std::vector<Named> all;
    std::map<std::string, int> count;
    for (const Entry& entry : _layers) {
        if (entry.life.IsCancelled()) continue;
        for (Sight& sight : entry.layer->Look()) {
            const std::string& name = sight.object->name;
            // Counted across all layers and kinds, so three objects called "Buy" become "Buy",
            // "Buy#2" and "Buy#3", front first.
            const int number = ++count[name];
            if (sight.kind != Sight::Kind::Text)
                sight.isUsable = sight.isUsable && IsReached(sight, TouchedAt(sight.place));
            all.push_back({std::move(sight), number == 1 ? name : name + '#' + std::to_string(number)});
        }
    }
    return all;
}

Vec2 Sights::PlaceOf(const std::string& name) const {
    const std::vector<Named> all = Look();
    const auto sight = std::find_if(all.begin(), all.end(), [&](const Named& s) { return s.name == name; });
    if (sight == all.end()) throw std::runtime_error("there is no '" + name + "' to see");
    const Object* touched = TouchedAt(sight->place);
    if (!touched) throw std::runtime_error("a finger goes through '" + name + "'");
    if (!IsReached(*sight, touched)) throw std::runtime_error("'" + touched->name + "' is in front of '" + name + "'");
    return sight->place;
}

const Object* Sights::TouchedAt(Vec2 place) const {
    for (const Entry& entry : _layers) {
        if (entry.life.IsCancelled()) continue;
        if (const Object* touched = entry.layer->TouchedAt(place)) return touched;
    }
    return nullptr;
}
