#pragma once
#include <vector>

struct OutfitItemConfig;

// What a piece can be forged (crafted) from: one owned copy of each piece of the recipe.
struct ItemBlueprintConfig {
    const OutfitItemConfig* ResultItem = nullptr;
    std::vector<const OutfitItemConfig*> Recipe;
};
