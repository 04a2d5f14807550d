/*
 * Turns saved records into owned pieces and back. Sets and body parts travel as enum names, which
 * PieceOf checks against the configuration before FromSaved builds an item, and numbers are
 * brought into range on the way in.
 */
#include "outfits/inventory/SavedOutfits.h"

#include <spdlog/spdlog.h>

#include <algorithm>
#include <boost/describe/enum_from_string.hpp>
#include <boost/describe/enum_to_string.hpp>

#include "outfits/items/OutfitItem.h"
#include "outfits/items/OutfitsConfig.h"

static constexpr int HighestSavedLevel = 1000; // no player comes near; a damaged record may say anything

std::optional<OutfitItemConfig::UniqueItem> PieceOf(const OutfitsConfig& config, const std::string& set,
                                                    const std::string& bodyPart) {
    OutfitItemConfig::UniqueItem piece;
    // The order matters: the set is looked up only after both names have been parsed.
    const bool isKnown = boost::describe::enum_from_string(set.c_str(), piece.Set) &&
                         boost::describe::enum_from_string(bodyPart.c_str(), piece.BodyPart) &&
                         config._outfitSets.contains(piece.Set);
    if (isKnown) return piece;
    spdlog::error("An outfit is left out: there is no '{}' of '{}'", bodyPart, set);
    return std::nullopt;
}

// The saved Applied flag is not carried over, so the new item is not marked as worn even if the
// record says so.
std::shared_ptr<OutfitItem> FromSaved(const SavedOutfitItem& saved, const OutfitsConfig& config) {
    const auto piece = PieceOf(config, saved.SetId, saved.BodyPartId);
    if (!piece) return nullptr;
    const auto item = std::make_shared<OutfitItem>(config.GetItem(piece->Set, piece->BodyPart));
    // A level of 0 becomes 1, and 5000 becomes 1000. Experience is likewise held to what that
    // highest level needs at this rarity.
    item->Data.Level.Set(std::clamp(saved.Level.Value, 1, HighestSavedLevel));
    item->Data.Experience.Set(
        std::clamp(saved.Experience.Value, 0.0f,
                   config.UpgradesConfig().GetRequiredExperience(HighestSavedLevel, item->Rarity())));
    item->Data.Viewed.Set(saved.Viewed.Value);
    item->Data.FirstTimeApplied = saved.FirstTimeApplied;
    return item;
}

SavedOutfitItem ToSaved(const OutfitItem& item) {
    // Values are matched by position with the fields of SavedOutfitItem. The last two are both
    // bool, so swapping them would still compile.
    return {boost::describe::enum_to_string(item.Set(), ""),
            boost::describe::enum_to_string(item.BodyPart(), ""),
            {item.Data.Level.Get()},
            {item.Data.Experience.Get()},
            {item.Data.Viewed.Get()},
            item.Data.Applied,
            item.Data.FirstTimeApplied};
}
