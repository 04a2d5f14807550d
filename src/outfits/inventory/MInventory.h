#pragma once
#include <memory>
#include <vector>

#include "engine/reactive/ReactiveList.h"
#include "engine/reactive/ReactiveMap.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"
#include "outfits/items/ItemBlueprint.h"
#include "outfits/items/OutfitItem.h"

class CloudBootstrapPart;
class OutfitEvents;
class OutfitsConfig;
class PrefsManager;
class Random;

// The inventory, all outfits (costumes) of the player: what is owned, what is worn, and what can be made of it. Each
// change is saved in one write before anybody hears of it.
class MInventory {
public:
    using Item = std::shared_ptr<OutfitItem>;
    using Blueprint = std::shared_ptr<ItemBlueprint>;

    void Construct(CloudBootstrapPart& cloudBootstrapPart);
    static constexpr auto Inject = &MInventory::Construct;

    const ReactiveList<Item>& Items() const { return _items; } // in the order in which they came
    const ReactiveList<Blueprint>& Blueprints() const { return _blueprints; }
    const ReactiveMap<OutfitBodyPart, Item>& AppliedItems() const { return _appliedItems; } // worn
    std::vector<Item> WornItems() const;
    ReactiveList<OutfitSet> GrantedSets; // whose reward was claimed; saved as soon as one is added
    bool Has(const OutfitItemConfig& piece) const;
    bool IsGranted(const OutfitItemConfig& piece) const; // the player had one once

    Signal<> ItemWasUpgraded;
    Signal<int> Salvaged; // so many pieces were used up to make another one better
    Signal<Item, BuffActivationParameters> AppliedItemBuffUpgraded; // a worn one
    Signal<Item> ItemForged;                                        // to be shown, and reported as a reward

    bool IsItemAppliedOnce() const;
    bool IsItemUpgradedOnce() const;

    Item AddNewItem(const OutfitItemConfig& config);
    Blueprint AddBlueprint(const ItemBlueprintConfig& config);
    void TakeBack(const Item& item); // that a box has just given; nothing when it is gone already
    void TakeBack(const Blueprint& blueprint);
    void Forget(); // for developers: nothing but plans was ever owned

    // Copies: the caller's may lie in one of the lists above.
    void ApplyItem(Item item); // puts it on, in the place of what is worn there
    void RemoveAppliedItem(Item item);
    void ApplySet(OutfitSet set); // the best of each of its pieces that are there

    struct Outcome {
        int level = 1;
        float experience = 0;
    };
    Outcome CalculateUpgradeOutcome(const OutfitItem& item, const std::vector<Item>& salvaged) const;
    void UpgradeItem(const Item& item, const std::vector<Item>& salvaged); // the salvaged ones are gone
    void UpgradeItem(const Item& item, const std::vector<Item>& salvaged, int toLevel);
    void UpgradeItemBonus(const Item& item, const std::vector<Item>& salvaged); // salvaged before, counted once more

    std::vector<Item> UsedToForge(const ItemBlueprintConfig& config) const; // of what is there
    bool CanForge(const ItemBlueprintConfig& config) const;                 // a copy for each entry of the recipe
    Item ForgeItem(const Blueprint& blueprint); // none, and nothing is used up, when a piece is missing

    const OutfitItemConfig* GetItemByRarity(OutfitRarity rarity) const;
    const ItemBlueprintConfig* GetBlueprintByRarity(OutfitRarity rarity) const;

    // What the player would like to have next, but none of these. None: there is nothing else.
    const OutfitItemConfig* GetOfferItem() const;

private:
    void Load();
    bool LoadItem(const std::string& record);
    bool LoadBlueprint(const std::string& record);
    void SaveItems() const;
    void SaveBlueprints() const;
    void Observe(const OutfitItem& item); // saves what the player has seen
    void Observe(const ItemBlueprint& blueprint);

    void TakeOff(const Item& worn);
    void Upgrade(const Item& item, const std::vector<Item>& usedUp, Outcome outcome);
    void ReportPutOn(const OutfitItem& item) const; // also what a copy from the cloud puts on
    void Report(std::string_view interactionType, const OutfitItem& item) const;

    friend Container;
    struct Needs {
        const OutfitsConfig& outfitsConfig;
        PrefsManager& prefsManager;
        OutfitEvents& outfitEvents;
        Random& random;
    };
    Given<Needs> _needs;
    ReactiveList<Item> _items;
    ReactiveList<Blueprint> _blueprints;
    ReactiveMap<OutfitBodyPart, Item> _appliedItems;
    std::vector<OutfitItemConfig::UniqueItem> _grantedItems;
    std::vector<std::string> _unreadItems, _unreadBlueprints; // perhaps of a newer game: written back as they are
    Subscriptions _lifetime, _observed;
};
