#include "rewards/outfits/OutfitLoot.h"

#include <spdlog/spdlog.h>

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <stdexcept>

#include "engine/content/Read.h"
#include "engine/content/Templates.h"
#include "engine/frame/Random.h"
#include "outfits/cards3d/OutfitsItemCard3D.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"

static const EntryKind<Loot, OutfitLoot, DefiniteOutfitLoot, ExcludedOutfitLoot, BlueprintLoot> lootKinds;

// Whatever holds this keeps the thing, too: it may be salvaged while its card is still shown.
template <class Thing>
static SpecificLootData Shown(std::shared_ptr<Thing> thing, const char* card, Container& scene) {
    static constexpr float MoodEach = 0.65f;  // common things have none, epic ones all
    static constexpr float LightEach = 0.35f; // a rare card stands out before dark ground, legendary ones need none
    const auto& looks = scene.Get<OutfitsConfig>();
    const int splendour = static_cast<int>(thing->Rarity());
    const float mood = std::min(MoodEach * static_cast<float>(splendour), 1.f);
    const float light = std::min(LightEach * static_cast<float>(splendour), 1.f);
    return {.LootUI = [thing, card, &scene](Object& parent) -> ILootUI& {
                auto& made = *scene.Get<Templates>().Instantiate(card, parent).template Find<OutfitsItemCard3D>();
                made.Init(*thing);
                return made;
            },
            .TakeBack = [thing, &inventory = scene.Get<MInventory>()] { inventory.TakeBack(thing); },
            .AnalyticsName = thing->SetPartID(),
            .GlowColor = looks.GetGlowColorByRarity(thing->Rarity()),
            .Mood = Color(light * Vec3(looks.GetGroundByRarity(thing->Rarity()).bottom), mood),
            .Splendour = splendour};
}

SpecificLootData ShownLoot(std::shared_ptr<OutfitItem> item, Container& scene) {
    return Shown(std::move(item), "widgets/outfits/ItemCard3D", scene);
}

static std::string RarityName(OutfitRarity rarity) { return boost::describe::enum_to_string(rarity, ""); }

static constexpr const char *PieceChances = "widgets/boxes/chances/", *PlanChances = "widgets/boxes/chances/plans/";

static const OutfitItemConfig& Piece(const OutfitPieceName& name, Container& scene) {
    return scene.Get<OutfitsConfig>().GetItem(name.Set, name.BodyPart);
}

SpecificLootData OutfitLoot::GetData(Container& scene) const {
    const OutfitItemConfig* config = GetOutfitItemByRarity(scene);
    if (!config) throw std::logic_error("no piece is " + RarityName(_rarity));
    return ShownLoot(scene.Get<MInventory>().AddNewItem(*config), scene);
}

std::string OutfitLoot::Preview() const { return PieceChances + RarityName(_rarity); }

const OutfitItemConfig* OutfitLoot::GetOutfitItemByRarity(Container& scene) const {
    return scene.Get<MInventory>().GetItemByRarity(_rarity);
}

const OutfitItemConfig* DefiniteOutfitLoot::GetOutfitItemByRarity(Container& scene) const {
    return &Piece(_piece, scene);
}

const OutfitItemConfig* ExcludedOutfitLoot::GetOutfitItemByRarity(Container& scene) const {
    std::vector<const OutfitItemConfig*> eligible = scene.Get<OutfitsConfig>().GetAllItems();
    std::erase_if(eligible, [&](const OutfitItemConfig* item) {
        return item->Rarity != _rarity || item->EventItem ||
               std::ranges::any_of(_excluded, [&](const auto& name) { return item == &Piece(name, scene); });
    });
    if (!eligible.empty()) return scene.Get<Random>().Pick("LootBox", eligible);
    spdlog::error("A box excludes every {} piece: it gives any", RarityName(_rarity));
    return OutfitLoot::GetOutfitItemByRarity(scene);
}

SpecificLootData BlueprintLoot::GetData(Container& scene) const {
    auto& inventory = scene.Get<MInventory>();
    const ItemBlueprintConfig* config = inventory.GetBlueprintByRarity(_rarity);
    if (!config) throw std::logic_error("no blueprint is " + RarityName(_rarity));
    return Shown(inventory.AddBlueprint(*config), "widgets/outfits/BlueprintCard3D", scene);
}

std::string BlueprintLoot::Preview() const { return PlanChances + RarityName(_rarity); }

void BlueprintLoot::CheckSettings(const ContentCheck& check) const {
    const OutfitsConfig outfits(check.templates);
    if (std::ranges::none_of(outfits._blueprintSets,
                             [&](const auto& plans) { return outfits.GetRarity(plans.first) == _rarity; }))
        throw ContentError("/_rarity", "nothing " + RarityName(_rarity) + " can be forged");
}
