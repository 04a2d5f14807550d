#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "engine/reactive/Signal.h"
#include "rewards/boxes/LootBoxType.h"

class LootBoxConfig;
class LootBoxData;
class PrefsManager;

struct InventoryLootBoxData { // a box as it is saved
    std::string Id = {};
    ::LootBoxSource LootBoxSource = ::LootBoxSource::hard_currency;
    bool IsIAP = false; // paid with real money
    bool operator==(const InventoryLootBoxData&) const = default;
};
BOOST_DESCRIBE_STRUCT(InventoryLootBoxData, (), (Id, LootBoxSource, IsIAP))

struct LootBoxDataToOpen {
    const ::LootBoxData* LootBoxData = nullptr;
    ::LootBoxSource LootBoxSource = ::LootBoxSource::hard_currency;
    bool IsIAP = false;
};

enum class AdditionType { ToTheEnd, ToTheStart };

// The player's boxes that wait to be opened, the next one first. Each change is saved at once. Boxes of another version
// of the game stay in the saves, and are passed over.
class LootBoxInventory {
public:
    Signal<> Updated;

    LootBoxInventory(const LootBoxConfig& config, PrefsManager& prefs);

    int LootBoxAmount() const;
    bool IsEmpty() const { return LootBoxAmount() == 0; }
    int LastLootBoxIndex() const; // boxes that the player ever got

    void AddNew(const LootBoxDataToOpen& box, int amount, AdditionType addition);
    void InsertNew(const LootBoxDataToOpen& box, int amount, int addAfterIndex); // -1: in front of all

    LootBoxDataToOpen TakeFirstLootBox(); // throws when there is none
    const LootBoxData& DisplayFirstLootBox() const;

    // A box that opens as soon as the screen is free doesn't wait with the others; it is kept beside them until then,
    // and the next start finds it in front of them.
    void KeepUntilOpened(const LootBoxDataToOpen& box);
    void ForgetKept(const LootBoxDataToOpen& box); // its things are the player's now
    void GiveUpKept(const LootBoxDataToOpen& box); // another comes in its place

    void LoadBoxes(); // anew, after somebody else has changed the saves

private:
    using Boxes = std::vector<InventoryLootBoxData>;
    void Migrate();
    Boxes::const_iterator First() const;
    void Insert(Boxes::const_iterator before, const LootBoxDataToOpen& box, int amount);
    void CountNew(int amount);
    void SaveMain();
    void SaveKept();

    const LootBoxConfig& _config;
    PrefsManager& _prefs;
    Boxes _mainBoxes, _keptBoxes;
};
