/*
 * Chooses one piece to offer. Pick reads a rarity off the owned pieces, PickFor looks for a begun
 * set of that rarity, then one step higher, and PickBelow falls back to lower rarities. Each
 * choice ends in Any, which filters the whole catalogue and leaves the draw to PickAny. The owned
 * list is held by reference, so it has to outlive this object.
 */
#include "outfits/inventory/OutfitOffer.h"

#include <algorithm>
#include <set>

#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "outfits/items/OutfitItem.h"
#include "outfits/items/OutfitsConfig.h"

bool OutfitOffer::Owns(const OutfitItemConfig& piece) const {
    return std::ranges::any_of(_owned, [&](const auto& item) { return &item->Config == &piece; });
}
bool OutfitOffer::OwnsAny(OutfitRarity rarity) const {
    return std::ranges::any_of(_owned, [&](const auto& item) { return item->Rarity() == rarity; });
}

const OutfitItemConfig* OutfitOffer::Any(const Fits& fits) const {
    std::vector<const OutfitItemConfig*> fitting = _config.GetAllItems();
    std::erase_if(fitting, [&](const OutfitItemConfig* piece) { return !fits(*piece); });
    return PickAny(_random, "OfferedOutfit", fitting);
}
const OutfitItemConfig* OutfitOffer::AnyMissing(const Fits& fits) const {
    return Any([&](const OutfitItemConfig& piece) { return fits(piece) && !Owns(piece); });
}
const OutfitItemConfig* OutfitOffer::AnyMissingOf(OutfitRarity rarity) const {
    return AnyMissing([&](const OutfitItemConfig& piece) { return piece.Rarity == rarity && !piece.EventItem; });
}
const OutfitItemConfig* OutfitOffer::AnyMissingOf(OutfitSet set) const {
    return AnyMissing([&](const OutfitItemConfig& piece) { return piece.Set == set; });
}

const OutfitItemConfig* OutfitOffer::Pick() const {
    // An empty inventory passes too, as all_of holds for no elements: a player with nothing is
    // offered a Rare piece.
    if (std::ranges::all_of(_owned, [](const auto& item) { return item->Rarity() == OutfitRarity::Common; }))
        return AnyMissingOf(OutfitRarity::Rare);
    if (OwnsAny(OutfitRarity::Legendary)) return PickFor(OutfitRarity::Legendary);
    return PickFor(OwnsAny(OutfitRarity::Epic) ? OutfitRarity::Epic : OutfitRarity::Rare);
}

const OutfitItemConfig* OutfitOffer::PickFor(OutfitRarity rarity) const {
    if (const auto set = MostAssembledSet(rarity)) return AnyMissingOf(*set);
    // With no begun set of Epic (2) this asks for Legendary (3). For Legendary the minimum keeps
    // it at 3, so this step doesn't reach Mythical.
    const int above = std::min(static_cast<int>(rarity) + 1, static_cast<int>(OutfitRarity::Legendary));
    const OutfitItemConfig* better = AnyMissingOf(static_cast<OutfitRarity>(above));
    return better ? better : PickBelow(rarity);
}

const OutfitItemConfig* OutfitOffer::PickBelow(OutfitRarity rarity) const {
    // For Legendary it tries Epic, then Rare; for Rare the loop does not run at all.
    for (int lower = static_cast<int>(rarity) - 1; lower > static_cast<int>(OutfitRarity::Common); --lower)
        if (const auto set = MostAssembledSet(static_cast<OutfitRarity>(lower))) return AnyMissingOf(*set);
    const auto isPrecious = [](const OutfitItemConfig& piece) { return piece.Rarity != OutfitRarity::Common; };
    const OutfitItemConfig* missing =
        AnyMissing([&](const OutfitItemConfig& piece) { return isPrecious(piece) && !piece.EventItem; });
    // When no such piece is missing, the last resort drops both conditions: the offer may then be
    // owned already or come from an event.
    return missing ? missing : Any(isPrecious);
}

// One with two of its pieces, or with the only piece of this rarity. The earlier begun one of equals.
std::optional<OutfitSet> OutfitOffer::MostAssembledSet(OutfitRarity rarity) const {
    // A vector keeps the sets in the order in which they first turn up among the owned, which
    // settles ties. The inner set counts body parts, so two copies of one head are one part.
    std::vector<std::pair<OutfitSet, std::set<OutfitBodyPart>>> begun;
    int owned = 0;
    for (const auto& item : _owned) {
        if (item->Rarity() != rarity) continue;
        // Counted before event pieces and duplicates are sorted out: two copies of a single Rare
        // head make 2 here, and its set with one part is then not chosen.
        ++owned;
        if (item->Config.EventItem) continue;
        auto known = std::ranges::find(begun, item->Set(), &decltype(begun)::value_type::first);
        // The iterator is taken anew from insert, because growing the vector invalidates the old
        // one.
        if (known == begun.end()) known = begun.insert(known, {item->Set(), {}});
        known->second.insert(item->BodyPart());
    }
    // Two parts win over one wherever they stand in the list. A set with all three matches neither
    // pass, so a whole set is not returned.
    for (const std::size_t parts : {2, 1})
        for (const auto& [set, has] : begun)
            if (has.size() == parts && (parts == 2 || owned == 1)) return set;
    return std::nullopt;
}
