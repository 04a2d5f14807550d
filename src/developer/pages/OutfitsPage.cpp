/*
 * Fills or empties the player's wardrobe: random heads, chosen pieces, plans for forging, boxes,
 * or one of everything. Numbers typed by the developer become enum values here, and the config
 * then supplies the item that goes into the inventory. Actions that take a set throw when the
 * config has nothing for it, while for boxes the page gives the range of types. Adding many items
 * at once is wrapped in a single batch of saves.
 */
#include <stdexcept>

#include "developer/DebugAction.h"
#include "engine/frame/Random.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "rewards/boxes/LootBoxInventory.h"
#include "saves/PrefsManager.h"

// Sets, rarities and boxes go by their numbers in the code: 5 is the Sailor, 2 a travel box.
namespace {

void AddHeads(Container& park, int amount) {
    static constexpr OutfitRarity Rarities[] = {OutfitRarity::Common, OutfitRarity::Rare, OutfitRarity::Epic};
    auto& random = park.Get<Random>();
    const PrefsManager::Batch together(park.Get<PrefsManager>());
    for (int i = 0; i < amount; ++i) {
        // Index is given 3 for the three rarities above; the two must change together. Each of the
        // three is listed once, and the config then draws a head of that rarity with the same
        // Random.
        const OutfitRarity rarity = Rarities[random.Index("DeveloperHead", 3)];
        park.Get<MInventory>().AddNewItem(*park.Get<OutfitsConfig>().GetItem(OutfitBodyPart::Head, rarity, random));
    }
}

// The body part is fixed by the button and the set is typed in, so one template serves head, body
// and legs.
template <OutfitBodyPart Part>
void AddPiece(Container& park, int set) {
    const auto& config = park.Get<OutfitsConfig>();
    // Making an OutfitSet from a number doesn't prove that the set exists, so it is looked up
    // before GetItem is asked for a piece.
    if (!config._outfitSets.contains(OutfitSet{set}))
        throw std::invalid_argument("there is no set " + std::to_string(set));
    park.Get<MInventory>().AddNewItem(config.GetItem(OutfitSet{set}, Part));
}

// Here the config answers with null when that part of the set has no blueprint, so the pointer is
// tested instead of the set.
template <OutfitBodyPart Part>
void AddPlan(Container& park, int set) {
    const ItemBlueprintConfig* plan = park.Get<OutfitsConfig>().GetBlueprint(OutfitSet{set}, Part);
    if (!plan) throw std::invalid_argument("nothing of set " + std::to_string(set) + " can be forged");
    park.Get<MInventory>().AddBlueprint(*plan);
}

// Adds one of each item on the config's list, whether or not the player already has it.
void AddEveryPiece(Container& park) {
    const PrefsManager::Batch together(park.Get<PrefsManager>());
    for (const OutfitItemConfig* piece : park.Get<OutfitsConfig>().GetAllItems())
        park.Get<MInventory>().AddNewItem(*piece);
}

// One box goes to the start of the inventory, as with the chests on the currency page, but without
// gems.
void AddBox(Container& park, int type) {
    park.Get<LootBoxInventory>().AddNew({.LootBoxData = &park.Get<LootBoxConfig>().Box(LootBoxType{type})}, 1,
                                        AdditionType::ToTheStart);
}

const DebugPage outfitsPage("Outfits", {
                                           {"AddHeads", AddHeads, {1, 1000}},
                                           {"AddHead", AddPiece<OutfitBodyPart::Head>},
                                           {"AddBody", AddPiece<OutfitBodyPart::Body>},
                                           {"AddLegs", AddPiece<OutfitBodyPart::Legs>},
                                           {"AddHeadPlan", AddPlan<OutfitBodyPart::Head>},
                                           {"AddBodyPlan", AddPlan<OutfitBodyPart::Body>},
                                           {"AddLegsPlan", AddPlan<OutfitBodyPart::Legs>},
                                           {"AddBox", AddBox, RangeOf<LootBoxType>()},
                                           {"AddEveryPiece", AddEveryPiece},
                                           {"RemoveOutfits", [](Container& park) { park.Get<MInventory>().Forget(); }},
                                       });

} // namespace
