/*
 * Builds the name of a piece from its enum names and finds its profit buff by type.
 */
#include "outfits/items/OutfitItemConfig.h"

std::string OutfitItemConfig::SetPartID() const {
    return std::string(boost::describe::enum_to_string(Set, "")) + boost::describe::enum_to_string(BodyPart, "");
}

const AllProfitBuff* OutfitItemConfig::GetAllProfitBuff() const {
    // An empty entry fails the cast and is passed over.
    for (const auto& buff : Buffs)
        if (const auto* profit = dynamic_cast<const AllProfitBuff*>(buff.get())) return profit;
    return nullptr;
}
