#pragma once
#include <array>
#include <memory>
#include <string>
#include <vector>

#include "outfits/inventory/SavedOutfits.h"
#include "outfits/items/OutfitsConfig.h"

class Figure;
class Object;
class OutfitItem;

// As players' files have it.
struct AssistantOutfitSave {
    SavedOutfitItem HeadData, BodyData, LegsData; // without a set: nothing is worn there
    std::string Name;
};
BOOST_DESCRIBE_STRUCT(AssistantOutfitSave, (), (HeadData, BodyData, LegsData, Name))

// Somebody who offers to help: a name, and clothes that are not the player's.
class AssistantOutfit {
public:
    using Item = std::shared_ptr<OutfitItem>;

    std::string Name;
    TemplateOf<Figure> Look; // of who wears them

    void SetItem(const OutfitItemConfig* piece, OutfitBodyPart bodyPart, int level, const OutfitsConfig& config);
    const Item& GetItem(OutfitBodyPart bodyPart) const { return _items[static_cast<std::size_t>(bodyPart)]; } // or none
    std::vector<Item> Worn() const; // hat, top, trousers

    int GetTotalProfitPercent(const OutfitsConfig& config) const; // of the pieces, each by itself
    std::string ProfitText(const OutfitsConfig& config) const;    // the same as the player reads it: "+25%"
    AssistantBadgeType GetBadgeType(const OutfitsConfig& config) const;

    void Dress(Object& character) const; // he wears his own clothes where there is nothing else

    AssistantOutfitSave GetSave() const;
    bool Load(const AssistantOutfitSave& save, const OutfitsConfig& config); // false: a piece is unknown

private:
    std::array<Item, 3> _items;
};
