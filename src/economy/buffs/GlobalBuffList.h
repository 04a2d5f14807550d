/*
 * Models perks as lists of levels, each with a value and a price in gems, where the player's level
 * is an index into the list. The base class answers what the current level gives and what the next
 * one costs. Derived types say how a value is written and which field of GlobalBuffStats it goes
 * to. The level must be loaded before these answers mean anything, and it is saved under a key
 * made from the class's name, so renaming a class would part players from their levels.
 */
#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <string>
#include <vector>

#include "economy/buffs/GlobalBuffStats.h"
#include "engine/content/Names.h"
#include "engine/content/Read.h"
#include "engine/widgets/drawing/Icon.h"
#include "engine/widgets/drawing/Tone.h"
#include "saves/PrefKey.h"

class PrefsManager;

struct GlobalBuffParams {
    float Value = 0;
    int Cost = 0; // gems
};
BOOST_DESCRIBE_STRUCT(GlobalBuffParams, (), (Value, Cost))

struct GlobalBuffData {
    // Counts from zero: 0 is the first entry of the list, which nobody pays for.
    Reactive<int> CurrentAchievedIndex; // of the level that the player has
};
BOOST_DESCRIBE_STRUCT(GlobalBuffData, (), (CurrentAchievedIndex))

// A perk: a permanent upgrade for gems, a level at a time, in every park. assets/config/Perks.json lists them.
class GlobalBuffList {
public:
    static constexpr const char* KeyPrefix = "pref_global_buff_key_"; // of its saved level; its kind follows

    std::vector<GlobalBuffParams> _list; // its levels; the first is what everybody has
    PictureName _picture;
    Gradient _ground; // behind it; those of one purpose share it
    Term _description;
    int _fromPark = 1; // before, there is nothing for it to make better

    // Virtual because GlobalBuffMediator owns perks through pointers to this base.
    virtual ~GlobalBuffList() = default;
    void CheckSettings(const ContentCheck&) const;

    std::string Kind() const; // the class's name, which stands in saves and reports

    const Reactive<int>& CurrentAchievedIndex() const { return _data.CurrentAchievedIndex; }
    // With four levels, index 3 gives 3 + 1 >= 4, so it is the last. Adding to the index, not
    // subtracting from the unsigned size, keeps an empty list from wrapping around: it counts as
    // finished.
    bool IsMax() const { return Index() + 1 >= _list.size(); }
    // Here 0 means that nothing is left to buy, not that the next level is free, so callers ask
    // IsMax() first.
    int NextCost() const { return IsMax() ? 0 : _list[Index() + 1].Cost; }
    // Needs a list with at least one level and an index inside it; nothing is checked here.
    std::string CurrentValueText() const { return ValueText(_list[Index()].Value); }
    std::string NextValueText() const { return IsMax() ? "" : ValueText(_list[Index() + 1].Value); }

    void Load(PrefsManager& prefs, GlobalBuffStats& stats);
    void Rise(PrefsManager& prefs, GlobalBuffStats& stats); // by a level, of which there must be one

protected:
    virtual void UpdateBuffStats(GlobalBuffStats& stats, float value) const = 0;
    virtual std::string ValueText(float value) const = 0;

private:
    // Unsigned like size(), so that the comparison in IsMax() doesn't mix signs.
    std::size_t Index() const { return static_cast<std::size_t>(CurrentAchievedIndex().Get()); }
    std::string Key() const { return KeyPrefix + Kind(); }
    GlobalBuffData _data;
};
// Only what content sets is described. The player's level in _data stays out, as it comes from the
// saves.
BOOST_DESCRIBE_STRUCT(GlobalBuffList, (), (_list, _picture, _ground, _description, _fromPark))

// Makes kinds of perks known, and the keys under which players have them:
//
//     static const PerkKind<TipsChanceBuffList> tipsChanceKind;
template <class... Kinds>
struct PerkKind : EntryKind<GlobalBuffList, Kinds...> {
    // Runs DeclareKey once for each kind in the pack, while the static PerkKind object is
    // constructed.
    PerkKind() { (DeclareKey<Kinds>(), ...); }

private:
    template <class Kind>
    static void DeclareKey() {
        // Put together from the same prefix as Key(), so both must agree on the kind's name. It is
        // static because the key below gets only a pointer to its characters.
        static const std::string text = GlobalBuffList::KeyPrefix + KindName<Kind>();
        static const PrefKey<std::string> key{text.c_str()};
    }
};

struct FactorBuffList : GlobalBuffList { // "x1.5"
    std::string ValueText(float value) const override;
};
BOOST_DESCRIBE_STRUCT(FactorBuffList, (GlobalBuffList), ())
struct PercentBuffList : GlobalBuffList { // "15%"
    std::string ValueText(float value) const override;
};
BOOST_DESCRIBE_STRUCT(PercentBuffList, (GlobalBuffList), ())

struct AdCoefficientBuffList : FactorBuffList {
    // Sets the value and doesn't multiply it in: a level's Value is the perk's whole effect. Going
    // from 1.5 to 2 gives 2, not 3.
    void UpdateBuffStats(GlobalBuffStats& stats, float value) const override { stats.AdCoefficientBuff.Set(value); }
};
BOOST_DESCRIBE_STRUCT(AdCoefficientBuffList, (FactorBuffList), ())
struct AdDurationBuffList : FactorBuffList {
    void UpdateBuffStats(GlobalBuffStats& stats, float value) const override { stats.AdDurationBuff.Set(value); }
};
BOOST_DESCRIBE_STRUCT(AdDurationBuffList, (FactorBuffList), ())
struct DoubleIncomeBuffList : PercentBuffList {
    void UpdateBuffStats(GlobalBuffStats& stats, float value) const override {
        // Content has percent, but this stat is a fraction from 0 to 1: 15 becomes 0.15, while the
        // text is still made from 15.
        stats.DoubleIncomeProbabilityBuff.Set(value / 100);
    }
};
BOOST_DESCRIBE_STRUCT(DoubleIncomeBuffList, (PercentBuffList), ())
struct InvestorGemBuffList : PercentBuffList {
    // Stays in percent, unlike the chance of double income: 15 is stored as 15.
    void UpdateBuffStats(GlobalBuffStats& stats, float value) const override { stats.InvestorGemChance.Set(value); }
};
BOOST_DESCRIBE_STRUCT(InvestorGemBuffList, (PercentBuffList), ())
struct OfflineIncomeCoefficientBuffList : FactorBuffList {
    void UpdateBuffStats(GlobalBuffStats& stats, float value) const override {
        stats.OfflineIncomeCoefficientBuff.Set(value);
    }
};
BOOST_DESCRIBE_STRUCT(OfflineIncomeCoefficientBuffList, (FactorBuffList), ())
struct OfflineIncomeDurationBuffList : FactorBuffList {
    void UpdateBuffStats(GlobalBuffStats& stats, float value) const override {
        stats.OfflineIncomeDurationBuff.Set(value);
    }
};
BOOST_DESCRIBE_STRUCT(OfflineIncomeDurationBuffList, (FactorBuffList), ())
struct StartMoneyBuffList : GlobalBuffList {
    // An amount of money, neither a factor nor a percentage, hence a text of its own below.
    void UpdateBuffStats(GlobalBuffStats& stats, float value) const override { stats.StartMoneyBuff.Set(value); }
    std::string ValueText(float value) const override;
};
BOOST_DESCRIBE_STRUCT(StartMoneyBuffList, (GlobalBuffList), ())
struct TipsChanceBuffList : PercentBuffList {
    void UpdateBuffStats(GlobalBuffStats& stats, float value) const override { stats.TipsChanceBuff.Set(value); }
};
BOOST_DESCRIBE_STRUCT(TipsChanceBuffList, (PercentBuffList), ())
struct TipsCoefficientBuffList : FactorBuffList {
    void UpdateBuffStats(GlobalBuffStats& stats, float value) const override { stats.TipsCoefficientBuff.Set(value); }
};
BOOST_DESCRIBE_STRUCT(TipsCoefficientBuffList, (FactorBuffList), ())
