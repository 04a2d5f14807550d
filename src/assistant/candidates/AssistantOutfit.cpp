/*
 * Holds one candidate's clothes in three slots indexed by body part and turns them into what
 * others need: a profit figure, a badge, a dressed character or a saved record. SetItem fills
 * slots for newly made candidates, Load for saved ones, and the rest only read them.
 */
#include "assistant/candidates/AssistantOutfit.h"

#include "engine/world/models/Figure.h"
#include "outfits/items/OutfitItem.h"
#include "outfits/worn/SEmployeeOutfit.h"

// Without a piece the slot is emptied. Otherwise the experience is set to what the level requires,
// so that the two agree.
void AssistantOutfit::SetItem(const OutfitItemConfig* piece, OutfitBodyPart bodyPart, int level,
                              const OutfitsConfig& config) {
    Item& item = _items[static_cast<std::size_t>(bodyPart)];
    item = piece ? std::make_shared<OutfitItem>(*piece) : nullptr;
    if (!piece) return;
    item->Data.Level.Set(level);
    item->Data.Experience.Set(config.UpgradesConfig().GetRequiredExperience(level, piece->Rarity));
}

std::vector<AssistantOutfit::Item> AssistantOutfit::Worn() const {
    std::vector<Item> worn(_items.begin(), _items.end());
    std::erase(worn, nullptr);
    return worn;
}

int AssistantOutfit::GetTotalProfitPercent(const OutfitsConfig& config) const {
    int total = 0;
    // Only profit buffs count, added and not multiplied: pieces of 10, 5 and 10 percent give 25.
    for (const Item& item : Worn())
        for (const auto& buff : item->Config.Buffs)
            if (dynamic_cast<const AllProfitBuff*>(buff.get()))
                total += buff->GetCurrentPercentage(item->Data.Level.Get(), config.UpgradesConfig(), item->Rarity());
    return total;
}

std::string AssistantOutfit::ProfitText(const OutfitsConfig& config) const {
    return "+" + std::to_string(GetTotalProfitPercent(config)) + "%";
}

AssistantBadgeType AssistantOutfit::GetBadgeType(const OutfitsConfig& config) const {
    const int total = GetTotalProfitPercent(config);
    AssistantBadgeType badge = AssistantBadgeType::Average;
    // The minimums must rise, as the loop stops at the first one not exceeded. With 10, 25 and 50,
    // a total of 25 earns only the badge for 10.
    for (const auto& [better, minimum] : config._minPercentsForBadge) {
        if (total <= minimum) break;
        badge = better;
    }
    return badge;
}

// Empty slots are removed explicitly, so nothing from an earlier outfit stays on.
void AssistantOutfit::Dress(Object& character) const {
    if (Look) character.FindBelow<Figure>()->LookLike(Look);
    for (const OutfitBodyPart part : {OutfitBodyPart::Body, OutfitBodyPart::Head, OutfitBodyPart::Legs})
        if (const Item& item = GetItem(part))
            SEmployeeOutfit::ApplyItem(character, item->Config);
        else
            SEmployeeOutfit::RemoveItem(character, part);
}

AssistantOutfitSave AssistantOutfit::GetSave() const {
    const auto saved = [this](OutfitBodyPart part) {
        return GetItem(part) ? ToSaved(*GetItem(part)) : SavedOutfitItem();
    };
    return {saved(OutfitBodyPart::Head), saved(OutfitBodyPart::Body), saved(OutfitBodyPart::Legs), Name};
}

// Expects a fresh outfit, since a part without a set is skipped and not cleared.
bool AssistantOutfit::Load(const AssistantOutfitSave& save, const OutfitsConfig& config) {
    Name = save.Name;
    const std::array pieces{&save.HeadData, &save.BodyData, &save.LegsData};
    for (std::size_t i = 0; i < pieces.size(); ++i) {
        if (pieces[i]->SetId.empty()) continue;
        _items[i] = FromSaved(*pieces[i], config);
        // A piece for another body part is refused too, because its slot decides where it is worn.
        if (!_items[i] || _items[i]->BodyPart() != static_cast<OutfitBodyPart>(i)) return false;
    }
    return true;
}
