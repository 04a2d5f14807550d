#pragma once
#include "core/pool/PooledBehaviour.h"
#include "outfits/items/OutfitRarity.h"

class Label;
class OutfitBuff;
class OutfitsConfig;
class Panel;
class Texts;

// What a candidate's clothes give besides money: a line, in the colour of how rare they are.
class WorkerCapabilityPlate : public PooledBehaviour {
public:
    Panel* _back = nullptr;
    Label *_description = nullptr, *_percentage = nullptr;

    void SetBuff(const OutfitBuff& buff, OutfitRarity rarity, int totalPercent) const;

private:
    friend Container;
    struct Needs {
        const OutfitsConfig& outfitsConfig;
        Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(WorkerCapabilityPlate, (PooledBehaviour), (_back, _description, _percentage))
