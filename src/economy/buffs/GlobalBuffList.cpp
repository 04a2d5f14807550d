/*
 * Registers the kinds of perks, checks their levels and keeps the level reached in each. Load
 * takes it from the save, Rise goes one up and saves it, and both pass the value of the level to
 * UpdateBuffStats, so that the stats follow.
 */
#include "economy/buffs/GlobalBuffList.h"

#include <algorithm>

#include "core/texts/DoubleConverter.h"
#include "engine/content/ContentKind.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

static const PerkKind<AdCoefficientBuffList, AdDurationBuffList, DoubleIncomeBuffList, InvestorGemBuffList,
                      OfflineIncomeCoefficientBuffList, OfflineIncomeDurationBuffList, StartMoneyBuffList,
                      TipsChanceBuffList, TipsCoefficientBuffList>
    perkKinds;
static const DocumentKind perksKind("config/Perks", &ReadAs<std::vector<std::unique_ptr<GlobalBuffList>>>);

// Taken from the dynamic type, so derived lists needn't override it, but renaming a class changes
// the result.
std::string GlobalBuffList::Kind() const { return boost::core::demangle(typeid(*this).name()); }

void GlobalBuffList::CheckSettings(const ContentCheck&) const {
    if (_list.size() < 2) throw ContentError("/_list", "needs a level to begin with, and one to buy");
    // Begins at 1, as the level to begin with isn't bought.
    for (std::size_t level = 1; level < _list.size(); ++level)
        if (_list[level].Cost < 0)
            throw ContentError("/_list/" + std::to_string(level) + "/Cost", "must not be below 0");
}

void GlobalBuffList::Load(PrefsManager& prefs, GlobalBuffStats& stats) {
    LoadRecord(prefs, Key(), _data);
    const int last = static_cast<int>(_list.size()) - 1; // there may have been more levels once
    // With 5 levels a saved 7 becomes 4.
    _data.CurrentAchievedIndex.Set(std::clamp(_data.CurrentAchievedIndex.Get(), 0, last));
    UpdateBuffStats(stats, _list[Index()].Value);
}

void GlobalBuffList::Rise(PrefsManager& prefs, GlobalBuffStats& stats) {
    // Call it only while there is a higher level: the clamp in Load isn't repeated here.
    _data.CurrentAchievedIndex.Set(_data.CurrentAchievedIndex.Get() + 1);
    UpdateBuffStats(stats, _list[Index()].Value);
    SaveRecord(prefs, Key(), _data);
}

std::string FactorBuffList::ValueText(float value) const { return fmt::format("x{:.1f}", value); }
// The value is in percent already: 25 reads 25%.
std::string PercentBuffList::ValueText(float value) const { return fmt::format("{:.0f}%", value); }
std::string StartMoneyBuffList::ValueText(float value) const {
    return value == 0 ? "0" : DoubleConverter::ToPrettyString(static_cast<double>(value));
}
