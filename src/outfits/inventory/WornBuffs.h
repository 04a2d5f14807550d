#pragma once
#include <map>
#include <memory>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"
#include "outfits/items/OutfitBodyPart.h"

class MIncomeBoostSources;
class MInventory;
class OutfitItem;
class OutfitsConfig;
struct BuffActivationParameters;
struct IncomeBoostSource;
struct OutfitBuffStats;

// What worn outfits give the whole park, in every park: it follows the inventory as long as the game runs, so that each
// piece counts once. What they give only to who wears them is the business of SPlayerBuffs.
class WornBuffs {
public:
    void Construct(MInventory& mInventory);
    static constexpr auto Inject = &WornBuffs::Construct;

private:
    void PutOn(const std::shared_ptr<OutfitItem>& item);
    void TakeOff(const OutfitItem& item);
    void Upgrade(const OutfitItem& item, const BuffActivationParameters& levels) const;
    void AddCompletedSetBuff(const MInventory& mInventory);
    void RemoveCompletedSetBuff();

    friend Container;
    struct Needs {
        const OutfitsConfig& outfitsConfig;
        OutfitBuffStats& outfitBuffStats;
        MIncomeBoostSources& mIncomeBoostSources;
    };
    Given<Needs> _needs;
    std::map<OutfitBodyPart, std::shared_ptr<IncomeBoostSource>> _listed;
    std::shared_ptr<IncomeBoostSource> _listedSet;
    float _completedSetBuff = 0; // a fraction
    Subscriptions _lifetime;
};
