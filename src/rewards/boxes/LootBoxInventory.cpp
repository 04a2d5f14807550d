/*
 * Keeps two lists of boxes in step with the saves: those that wait their turn, and those kept
 * aside until they open. The constructor first brings old saves to the present keys and then
 * loads, so the lists are filled from one format only. Later changes go to the list in memory,
 * then to its key, and changes to the main list end with Updated. Boxes are stored by id and
 * looked up in the config when needed; an id that it doesn't know is neither counted nor opened,
 * but stays in the list.
 */
#include "rewards/boxes/LootBoxInventory.h"

#include <algorithm>
#include <stdexcept>

#include "engine/content/Services.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

static const ServiceKind<LootBoxInventory> lootBoxInventoryKind;

namespace PrefKeys {
static const PrefKey<std::string> Boxes{"Pref_Loot_Box_Inventory_new_since_2_24"};
static const PrefKey<std::string> KeptBoxes{"Pref_Loot_Box_Temporary_Inventory_new_since_2_24"};
static const PrefKey<int> BoxesEver{"Pref_Loot_Box_Index_In_Inventory"};

// of older versions
static const PrefKey<std::string> SecondBoxes{"Pref_Loot_Box_Inventory_new"};
static const PrefKey<std::string> SecondKeptBoxes{"Pref_Loot_Box_Temporary_Inventory_new"};
static const PrefKey<std::string> FirstBoxes{"Pref_Loot_Box_Inventory"};
static const PrefKey<std::string> FirstKeptBoxes{"Pref_Loot_Box_Temporary_Inventory"};
} // namespace PrefKeys

// Only LootBoxSource is carried over from this; each such box becomes an OldBoxId.
struct FirstFormatBox { // there was one kind of box
    std::string LootBoxKey = {};
    int InventoryKey = 0;
    ::LootBoxSource LootBoxSource = ::LootBoxSource::hard_currency;
};
BOOST_DESCRIBE_STRUCT(FirstFormatBox, (), (LootBoxKey, InventoryKey, LootBoxSource))
struct FirstFormat {
    std::vector<FirstFormatBox> Data;
};
BOOST_DESCRIBE_STRUCT(FirstFormat, (), (Data))

static constexpr auto OldBoxId = "small_box";

LootBoxInventory::LootBoxInventory(const LootBoxConfig& config, PrefsManager& prefs) : _config(config), _prefs(prefs) {
    Migrate();
    LoadBoxes();
}

// An empty list has no key at all, so HasKey and loading see the same as for a player who never
// had a box.
static void Save(PrefsManager& prefs, std::string_view key, const std::vector<InventoryLootBoxData>& boxes) {
    if (boxes.empty())
        prefs.DeleteKey(key);
    else
        SaveRecord(prefs, key, boxes);
}

static void ConvertFirst(PrefsManager& prefs, std::string_view from, std::string_view to) {
    FirstFormat old;
    if (!prefs.GetString(from).empty() && LoadRecord(prefs, from, old)) {
        std::vector<InventoryLootBoxData> boxes;
        for (const FirstFormatBox& box : old.Data) boxes.push_back({OldBoxId, box.LootBoxSource});
        Save(prefs, to, boxes);
    }
    // The old key goes even if its record couldn't be read; otherwise Migrate would convert it
    // again at each start.
    prefs.DeleteKey(from);
}

static void ConvertSecond(PrefsManager& prefs, std::string_view from, std::string_view to) {
    std::vector<InventoryLootBoxData> boxes;
    if (!prefs.GetString(from).empty() && LoadRecord(prefs, from, boxes)) Save(prefs, to, boxes);
    prefs.DeleteKey(from);
}

// The order matters: the first format is written to the keys of the second, which the later steps
// then move to the present ones. So the oldest saves get through both conversions in one start.
void LootBoxInventory::Migrate() {
    const PrefsManager::Batch together(_prefs);
    if (_prefs.HasKey(PrefKeys::FirstBoxes)) ConvertFirst(_prefs, PrefKeys::FirstBoxes, PrefKeys::SecondBoxes);
    if (_prefs.HasKey(PrefKeys::FirstKeptBoxes))
        ConvertFirst(_prefs, PrefKeys::FirstKeptBoxes, PrefKeys::SecondKeptBoxes);
    if (_prefs.HasKey(PrefKeys::SecondBoxes)) ConvertSecond(_prefs, PrefKeys::SecondBoxes, PrefKeys::Boxes);
    if (_prefs.HasKey(PrefKeys::SecondKeptBoxes)) ConvertSecond(_prefs, PrefKeys::SecondKeptBoxes, PrefKeys::KeptBoxes);
}

void LootBoxInventory::LoadBoxes() {
    // This may run again on filled lists, so they are emptied before reading.
    _mainBoxes.clear();
    _keptBoxes.clear();
    LoadRecord(_prefs, PrefKeys::Boxes, _mainBoxes);
    LoadRecord(_prefs, PrefKeys::KeptBoxes, _keptBoxes);
    // A box is still kept here if the game ended before it opened. It goes in front of the others,
    // and both lists are written in one batch, so that the box is neither lost nor doubled between
    // the two writes.
    if (!_keptBoxes.empty()) {
        const PrefsManager::Batch together(_prefs);
        _mainBoxes.insert(_mainBoxes.begin(), _keptBoxes.begin(), _keptBoxes.end());
        _keptBoxes.clear();
        SaveMain();
        SaveKept();
    }
    Updated.Raise();
}

void LootBoxInventory::SaveMain() { Save(_prefs, PrefKeys::Boxes, _mainBoxes); }
void LootBoxInventory::SaveKept() { Save(_prefs, PrefKeys::KeptBoxes, _keptBoxes); }

LootBoxInventory::Boxes::const_iterator LootBoxInventory::First() const {
    return std::ranges::find_if(_mainBoxes, [this](const auto& box) { return _config.FindLootBox(box.Id); });
}

int LootBoxInventory::LootBoxAmount() const {
    return static_cast<int>(
        std::ranges::count_if(_mainBoxes, [this](const auto& box) { return _config.FindLootBox(box.Id); }));
}

int LootBoxInventory::LastLootBoxIndex() const { return _prefs.GetInt(PrefKeys::BoxesEver); }
void LootBoxInventory::CountNew(int amount) { _prefs.SetInt(PrefKeys::BoxesEver, LastLootBoxIndex() + amount); }

static InventoryLootBoxData Saved(const LootBoxDataToOpen& box) {
    return {box.LootBoxData->_id, box.LootBoxSource, box.IsIAP};
}

// The iterator must point into _mainBoxes, and is invalid afterwards. An amount of 0 or less
// changes nothing and raises nothing; LootBoxProvider::OpenNew counts on that when it adds amount
// - 1 of a single box.
void LootBoxInventory::Insert(Boxes::const_iterator before, const LootBoxDataToOpen& box, int amount) {
    if (amount <= 0) return;
    _mainBoxes.insert(before, static_cast<std::size_t>(amount), Saved(box));
    {
        const PrefsManager::Batch together(_prefs);
        CountNew(amount);
        SaveMain();
    }
    Updated.Raise();
}

void LootBoxInventory::AddNew(const LootBoxDataToOpen& box, int amount, AdditionType addition) {
    Insert(addition == AdditionType::ToTheStart ? _mainBoxes.begin() : _mainBoxes.end(), box, amount);
}

void LootBoxInventory::InsertNew(const LootBoxDataToOpen& box, int amount, int addAfterIndex) {
    const int count = static_cast<int>(_mainBoxes.size());
    // With two boxes, an addAfterIndex of 0 gives position 1, and 5 gives 3, which the next line
    // cuts to 2, the end. Anything below -1 gives position 1. The upper bound is count + 1 because
    // std::clamp needs it to be no less than 1, even for an empty list.
    const int before = addAfterIndex == -1 ? 0 : std::clamp(addAfterIndex + 1, 1, count + 1);
    Insert(_mainBoxes.begin() + std::min(before, count), box, amount);
}

LootBoxDataToOpen LootBoxInventory::TakeFirstLootBox() {
    const auto first = First();
    if (first == _mainBoxes.end()) throw std::logic_error("no box waits to be opened");
    // Copied before the erase, which invalidates first. The box may not be at the very front, as
    // First passes over unknown ids.
    const LootBoxDataToOpen box{_config.FindLootBox(first->Id), first->LootBoxSource, first->IsIAP};
    _mainBoxes.erase(first);
    SaveMain();
    Updated.Raise();
    return box;
}

// Needs a box that can be opened: ask IsEmpty before, as there is no check here like the one in
// TakeFirstLootBox.
const LootBoxData& LootBoxInventory::DisplayFirstLootBox() const { return *_config.FindLootBox(First()->Id); }

// The box counts as received already now, so opening it later doesn't touch the count.
void LootBoxInventory::KeepUntilOpened(const LootBoxDataToOpen& box) {
    _keptBoxes.push_back(Saved(box));
    const PrefsManager::Batch together(_prefs);
    CountNew(1);
    SaveKept();
}

void LootBoxInventory::ForgetKept(const LootBoxDataToOpen& box) {
    // Equal boxes can't be told apart, so any one of them will do. Finding none is normal:
    // LootBoxOpener also calls this for boxes that came from the main list.
    const auto kept = std::ranges::find(_keptBoxes, Saved(box));
    if (kept == _keptBoxes.end()) return;
    _keptBoxes.erase(kept);
    SaveKept();
}

void LootBoxInventory::GiveUpKept(const LootBoxDataToOpen& box) {
    const PrefsManager::Batch together(_prefs);
    // Takes back what KeepUntilOpened counted, since the box that replaces this one is counted
    // when it is added.
    CountNew(-1);
    ForgetKept(box);
}
