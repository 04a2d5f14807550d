#include "rewards/boxes/LootBoxConfig.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <stdexcept>

#include "engine/content/Services.h"
#include "engine/content/Templates.h"

static const DocumentKind lootBoxesKind("config/LootBoxes", [](ContentCheck& check, const std::string&) {
    const LootBoxConfig all(check.templates);
});
static const ServiceKind<LootBoxConfig> lootBoxConfigKind;

LootBoxConfig::LootBoxConfig(Templates& templates) { templates.ReadInto(*this, "config/LootBoxes"); }

void LootBoxPurchaseInfo::CheckSettings(const ContentCheck&) const {
    if (Cost <= 0) throw ContentError("/Cost", "must be above 0");
    if (BoxAmount <= 0) throw ContentError("/BoxAmount", "must be above 0");
}

// Players' saves could mean either.
void LootBoxConfig::CheckSettings(const ContentCheck&) const {
    for (const LootBoxData& box : _lootBoxData)
        if (FindLootBox(box._id) != &box) throw ContentError("/_lootBoxData", "two boxes have the _id " + box._id);
}

const LootBoxData& LootBoxConfig::Box(LootBoxType type) const {
    const auto box = std::ranges::find(_lootBoxData, type, &LootBoxData::_lootBoxType);
    if (box != _lootBoxData.end()) return *box;
    throw std::invalid_argument(std::string("there is no box of the kind ") +
                                boost::describe::enum_to_string(type, "?"));
}

const LootBoxData* LootBoxConfig::FindLootBox(const std::string& id) const {
    const auto box = std::ranges::find(_lootBoxData, id, &LootBoxData::_id);
    return box == _lootBoxData.end() ? nullptr : &*box;
}

DefiniteLootBoxCategory LootBoxConfig::CategoryOf(LootBoxSource source, bool isIap) {
    if (source == LootBoxSource::hard_currency) return DefiniteLootBoxCategory::HardCurrency;
    return source == LootBoxSource::IAP || isIap ? DefiniteLootBoxCategory::IAP : DefiniteLootBoxCategory::RegularOrAd;
}

const DefiniteLootBoxSet* LootBoxConfig::GetReplacementSet(LootBoxType type, LootBoxSource source, bool isIap) const {
    const DefiniteLootBoxCategory category = CategoryOf(source, isIap);
    const auto set = std::ranges::find_if(
        _replacementSets, [&](const DefiniteLootBoxSet& s) { return s.Category == category && s.Type == type; });
    return set == _replacementSets.end() ? nullptr : &*set;
}
