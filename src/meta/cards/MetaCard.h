#pragma once
#include <string>

#include "core/texts/DoubleConverter.h"
#include "engine/reactive/Reactive.h"
#include "meta/cards/MetaConfig.h"

// A card as it is saved, under its title.
struct MetaCardData {
    std::string Id; // the title
    int Level = 0, Stars = 0;
    int Duplicates = 0;   // spare copies
    int AssignedSlot = 0; // of the park, from 1; 0: none
};
BOOST_DESCRIBE_STRUCT(MetaCardData, (), (Id, Level, Stars, Duplicates, AssignedSlot))

// A card: an idea that the player found. MetaInventory changes it. Levels and stars count from 0; players see one more.
class MetaCard {
public:
    MetaCard(const MetaCardConfig& config, const MetaConfig& all, MetaCardData data)
        : Config(config), AssignedSlot(data.AssignedSlot), _all(all), _data(std::move(data)) {}

    const MetaCardConfig& Config;
    Signal<> StatsUpdated;      // its level, stars or copies
    Reactive<int> AssignedSlot; // of the park, from 1; 0: none

    const MetaCardData& Data() const { return _data; }
    int Level() const { return _data.Level; }
    int Stars() const { return _data.Stars; }
    int Duplicates() const { return _data.Duplicates; }

    int Power() const { return PowerAt(Level(), Stars()); }
    int PowerAt(int level, int stars) const { return _all.GetPower(level, stars); }
    float BuffValue() const { return Config.Buff->GetValue(Level(), Stars()); }

    int MaxLevel() const { return MetaConfig::GetMaxLevel(Stars()); } // it stays below
    double UpgradePrice() const { return MetaConfig::GetUpgradePrice(Level() + 1); }
    bool CanUpgrade(double investCoins) const {
        return Level() + 1 < MaxLevel() && DoubleConverter::Covers(investCoins, UpgradePrice());
    }

    bool StarsMax() const { return Stars() >= _all.MaxStarLevelIndex(); }
    bool AllMax() const { return StarsMax() && Level() + 1 >= MaxLevel(); }
    int DuplicatesAmountToUpgrade() const { return StarsMax() ? 0 : _all.Star(Stars() + 1).Price; }
    bool NeedsCopies() const { return Duplicates() < _all.CopiesAfter(Stars()); } // for all stars to come
    bool CanUpgradeStarLevel() const { return !StarsMax() && Duplicates() >= DuplicatesAmountToUpgrade(); }

private:
    friend class MetaInventory;
    const MetaConfig& _all;
    MetaCardData _data;
};
