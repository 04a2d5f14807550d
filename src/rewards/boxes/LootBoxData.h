#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <vector>

#include "engine/content/Names.h"
#include "engine/widgets/drawing/Icon.h"
#include "rewards/boxes/Loot.h"
#include "rewards/boxes/LootBoxType.h"

class ContentCheck;

struct LootData {
    std::unique_ptr<Loot> _loot;
    float _weight = 1; // compared with those of the others
};
BOOST_DESCRIBE_STRUCT(LootData, (), (_loot, _weight))

// A loot box, or chest, with surprises: what it looks like, and what can be in it.
class LootBoxData {
public:
    std::string _id; // by which players' saves know it
    LootBoxType _lootBoxType = LootBoxType::small;
    Term _name;                         // reports tell it, too
    PictureName _icon;                  // shut
    PictureName _boxSprite, _capSprite; // open, and the lid to it
    Color _color{1};                    // of its name
    float _size = 1;                    // on the stage, compared with others
    int _lootAmount = 1;                // things in a box
    std::vector<LootData> _lootData;

    std::vector<SpecificLootData> GetDefiniteLoot(Container& scene) const; // opens one
    std::vector<int> ConvertToProbabilities() const;                       // of each loot, in percent
    std::vector<float> ConvertToProbabilityRange() const;                  // shares, each with those before it
    static std::size_t ChooseLootIndex(float randomValue, const std::vector<float>& probabilities);

    void CheckSettings(const ContentCheck&) const;
};
BOOST_DESCRIBE_STRUCT(LootBoxData, (),
                      (_id, _lootBoxType, _name, _icon, _boxSprite, _capSprite, _color, _size, _lootAmount, _lootData))

// What somebody chose for one of the first boxes of a kind, a slot for each thing.
struct DefiniteLootBoxData {
    std::vector<std::vector<LootData>> SlotLoots;

    std::vector<SpecificLootData> GetDefiniteLoot(Container& scene) const;
    void CheckSettings(const ContentCheck&) const;
};
BOOST_DESCRIBE_STRUCT(DefiniteLootBoxData, (), (SlotLoots))
