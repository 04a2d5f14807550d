#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "outfits/items/OutfitItemConfig.h"

class OutfitItem;
class OutfitsConfig;

// Outfits as players' files have them: names and spelling stay as they are.

template <class T>
struct SavedValue {
    T Value{};
    BOOST_DESCRIBE_CLASS(SavedValue, (), (Value), (), ())
};

struct SavedOutfitItem {
    std::string SetId, BodyPartId;
    SavedValue<int> Level;
    SavedValue<float> Experience;
    SavedValue<bool> Viewed;
    bool Applied = false, FirstTimeApplied = false;
};
BOOST_DESCRIBE_STRUCT(SavedOutfitItem, (), (SetId, BodyPartId, Level, Experience, Viewed, Applied, FirstTimeApplied))

struct OldSavedOutfitItem { // of earlier versions
    int RawExperience = 0;  // never used
    std::string SetId, BodyPartId, SetPartId;
    SavedValue<int> Level, GainedExperience; // since it reached its level
    SavedValue<bool> Viewed;
    bool Applied = false;
};
BOOST_DESCRIBE_STRUCT(OldSavedOutfitItem, (),
                      (RawExperience, SetId, BodyPartId, SetPartId, Level, GainedExperience, Viewed, Applied))

struct SavedBlueprint {
    std::string SetId, BodyPartId;
    SavedValue<bool> Viewed;
    std::string SetPartId; // for whoever reads the file
};
BOOST_DESCRIBE_STRUCT(SavedBlueprint, (), (SetId, BodyPartId, Viewed, SetPartId))

// None, and a line in the log, when the game has no such piece: perhaps a newer one has.
std::optional<OutfitItemConfig::UniqueItem> PieceOf(const OutfitsConfig& config, const std::string& set,
                                                    const std::string& bodyPart);
std::shared_ptr<OutfitItem> FromSaved(const SavedOutfitItem& saved, const OutfitsConfig& config); // never worn yet
SavedOutfitItem ToSaved(const OutfitItem& item);
