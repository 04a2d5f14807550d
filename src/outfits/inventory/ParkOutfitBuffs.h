#pragma once
#include <map>
#include <memory>
#include <vector>

#include "outfits/items/OutfitBodyPart.h"

class MIncomeBoostSources;
class OutfitItem;
class OutfitsConfig;
struct BuffActivationParameters;
struct IncomeBoostSource;
struct OutfitBuffStats;

// What the clothes of one worker give the whole park. Whoever puts a piece on takes it off again: what all workers give
// adds up.
class ParkOutfitBuffs {
public:
    using Item = std::shared_ptr<OutfitItem>;
    struct Needs {
        const OutfitsConfig& outfitsConfig;
        OutfitBuffStats& outfitBuffStats;
        MIncomeBoostSources& list; // under the money, with a line for each piece and one for a whole set
    };
    explicit ParkOutfitBuffs(const Needs& needs) : _needs(needs) {}

    void PutOn(const Item& item);
    void TakeOff(const OutfitItem& item);
    void Upgrade(const OutfitItem& item, const BuffActivationParameters& levels) const;
    void AddCompletedSetBuff(const std::vector<Item>& worn); // nothing unless they are a whole set
    void RemoveCompletedSetBuff();

private:
    Needs _needs;
    std::map<OutfitBodyPart, std::shared_ptr<IncomeBoostSource>> _listed;
    std::shared_ptr<IncomeBoostSource> _listedSet;
    float _completedSetBuff = 0; // a fraction
};
